# Clang compiles directly, which is much quicker than through em++. Only the linking is done by em++. TOOLS is the
# folder that web/toolchain/make prints.
set(CMAKE_SYSTEM_NAME Generic)
set(CMAKE_SYSTEM_PROCESSOR wasm32)
set(WEB ON)
set(CMAKE_C_COMPILER clang-19)
set(CMAKE_CXX_COMPILER clang++-19)
set(CMAKE_AR /usr/bin/llvm-ar-19)
set(CMAKE_RANLIB /usr/bin/llvm-ranlib-19)
set(CMAKE_TRY_COMPILE_TARGET_TYPE STATIC_LIBRARY)
set(CMAKE_TRY_COMPILE_PLATFORM_VARIABLES TOOLS)

set(target "--target=wasm32-unknown-emscripten --sysroot=${TOOLS}/sysroot -fno-threadsafe-statics")
# Without -mnontrapping-fptoint, the page would stop when it converts a number that is too large for an int.
string(APPEND target " -mnontrapping-fptoint -mbulk-memory")
set(CMAKE_C_FLAGS_INIT "${target} -mllvm -enable-emscripten-sjlj")
set(CMAKE_CXX_FLAGS_INIT "${target} -fwasm-exceptions")
set(CMAKE_CXX_LINK_EXECUTABLE "env EM_CONFIG=${TOOLS}/emscripten.config NODE_PATH=/usr/share/nodejs \
em++ <LINK_FLAGS> <OBJECTS> -o <TARGET> <LINK_LIBRARIES>")

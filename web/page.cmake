# The app as a web page, which web/build makes. It has all areas below these folders, without their tests and programs.
# Each area's folder web/ takes the place of its folder desktop/.
set(roots engine core backend shell sign_in content home templates activities games)

enable_language(C)
set(CMAKE_C_COMPILER_LAUNCHER ${CMAKE_CXX_COMPILER_LAUNCHER})
add_subdirectory(web/libraries)
get_property(libraries GLOBAL PROPERTY LIBRARIES)

add_executable(app)
set_target_properties(app PROPERTIES SUFFIX .js LINKER_LANGUAGE CXX)
target_link_libraries(app PRIVATE ${libraries})

function(add_to_page path)
    string(REPLACE "/" "_" name ${path})
    add_library(${name} OBJECT ${ARGN})
    precompile(${name} ${path})
    target_link_libraries(app PRIVATE ${name})
    if(path MATCHES "^(engine|web)")
        target_link_libraries(${name} PRIVATE ${libraries})
    else()
        target_link_libraries(${name} PRIVATE fmt)
    endif()
endfunction()

list(TRANSFORM roots APPEND /CMakeLists.txt)
file(GLOB_RECURSE lists CONFIGURE_DEPENDS ${roots})
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${lists})
foreach(list ${lists})
    cmake_path(GET list PARENT_PATH folder)
    cmake_path(RELATIVE_PATH folder OUTPUT_VARIABLE path)
    file(READ ${list} text)
    string(REGEX MATCH "(^|\n)area\\([^)]*\\)" area "${text}")
    if(NOT area OR "${path} ${area}" MATCHES "/(tests|testing|sweep)[/ )\n]|gtest| (school|tests|tools)/")
        continue()
    endif()
    file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/web/*.cpp)
    list(FILTER sources EXCLUDE REGEX "_(test|bench)\\.cpp$")
    if(sources)
        add_to_page(${path} ${sources})
    endif()
endforeach()
add_to_page(web web/main.cpp web/looking.cpp tests/driver/onlooker.cpp)

file(GLOB scripts CONFIGURE_DEPENDS engine/*/web/*.js engine/*/*/web/*.js)
set_target_properties(app PROPERTIES LINK_DEPENDS "${scripts}")
list(TRANSFORM scripts PREPEND --pre-js=)
target_link_options(app PRIVATE -O1 -fwasm-exceptions --bind ${scripts} -sWASM_BIGINT -sENVIRONMENT=web
    -sMODULARIZE -sEXPORT_NAME=CreateApp -sMIN_WEBGL_VERSION=2 -sMAX_WEBGL_VERSION=2 -sFORCE_FILESYSTEM -sEXPORTED_RUNTIME_METHODS=callMain
    -sALLOW_MEMORY_GROWTH -sINITIAL_MEMORY=64MB)
# The linker's own -O2 can't read our scripts. Without this step, a third of the program would be names of functions.
add_custom_command(TARGET app POST_BUILD COMMAND_EXPAND_LISTS VERBATIM
    COMMAND wasm-opt -O1 $<$<BOOL:${NAMES}>:-g> app.wasm -o app.wasm)

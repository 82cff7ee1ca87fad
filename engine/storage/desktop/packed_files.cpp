#include "engine/storage/packed_files.h"

namespace engine {

void PackedFiles::Fetch(const Component&, const std::vector<std::string>&, Function<void(bool)> listener)
{
    listener(true);
}

int PackedFiles::LateComers() { return 0; }

}

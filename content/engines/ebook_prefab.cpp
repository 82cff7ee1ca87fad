#include "content/engines/ebook_prefab.h"

COMPONENT(EBookPrefab);

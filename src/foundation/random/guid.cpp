/*
 * Fills the pattern of a version 4 UUID with random bits: x becomes any hex digit, y one of 8, 9,
 * a or b.
 */
#include "guid.h"

#include "foundation/files/hash.h"

std::string NewGuid() {
    std::string id = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    const std::string drawn = RandomBytes(int(id.size()));
    for (std::size_t i = 0; i < id.size(); ++i)
        if (id[i] == 'x' || id[i] == 'y')
            id[i] = "0123456789abcdef"[id[i] == 'x' ? drawn[i] & 15 : 8 + (drawn[i] & 3)];
    return id;
}

#include "guid.h"

#include <random>

std::string NewGuid() {
    static std::random_device system;
    std::string id = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    for (char& letter : id)
        if (letter == 'x' || letter == 'y')
            letter = "0123456789abcdef"[letter == 'x' ? system() % 16 : 8 + system() % 4];
    return id;
}

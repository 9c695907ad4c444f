// Heap memory that checks itself: if it's used after it was freed, the test program usually aborts.
#pragma once
#include <cstdlib>
#include <string>

struct Block {
    static inline long alive = 0;
    std::string text = "text that is kept until the step is over";
    Block() { ++alive; }
    Block(const Block& other) : text(other.text) { ++alive; }

    ~Block() {
        --alive;
        Check();
    }

    void Check() const {
        if (text.size() != 40) std::abort();
    }
};

// Counts the bytes of a texture, or of a group of textures, for as long as it exists.
#pragma once
#include <cstddef>

class TextureMemory {
public:
    TextureMemory() = default;
    ~TextureMemory() { Set(0); }
    TextureMemory(const TextureMemory&) = delete;

    void Set(std::size_t bytes) {
        all_ += bytes - bytes_;
        bytes_ = bytes;
    }
    static std::size_t All() { return all_; }

private:
    static inline std::size_t all_ = 0;
    std::size_t bytes_ = 0;
};

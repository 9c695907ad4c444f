// Decodes a long clip while it plays.
#pragma once
#include <cstdint>
#include <expected>
#include <span>
#include <string>

struct ISoundReader {
    virtual ~ISoundReader() = default;
    virtual void Seek(std::int64_t frame) = 0;  // a frame is one sample of every channel
    virtual void RewindIfLooped() = 0;          // back to the start; only called for loops
    // Returns how many samples were read: possibly fewer than there is room for, and 0 at the end.
    // The error says what is wrong with the file.
    virtual std::expected<std::size_t, std::string> Read(std::span<std::int16_t> samples) = 0;
};

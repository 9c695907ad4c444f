// What a long clip is decoded from while it plays.
#pragma once
#include <cstdint>
#include <expected>
#include <span>
#include <string>

struct ISoundReader {
    virtual ~ISoundReader() = default;
    virtual void GoTo(std::int64_t frame) = 0;  // a sample of every channel
    virtual void GoRound() = 0;                 // to the start, when the clip loops
    // How many samples came: less than there is room for, and none at the end. The error is what
    // is wrong with the file.
    virtual std::expected<std::size_t, std::string> Read(std::span<std::int16_t> samples) = 0;
};

// Names the sound of a line. Voice, text and version are joined without a gap, so two lines can
// have one name: the build refuses them.
#pragma once
#include "foundation/files/hash.h"

struct ITextHasher {
    virtual ~ITextHasher() = default;
    virtual std::string GetHash(const std::string& voiceId, const std::string& text,
                                int version) const = 0;
};

struct TextHasher : ITextHasher {
    std::string GetHash(const std::string& voiceId, const std::string& text,
                        int version) const override {
        return ToHex(ComputeHash(HashKind::Md5, voiceId + text + std::to_string(version)));
    }
};

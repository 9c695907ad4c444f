// Computes the file name for the sound of a line. Voice, text and version are joined without a
// separator, so two lines could get the same name: the build reports that as an error.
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

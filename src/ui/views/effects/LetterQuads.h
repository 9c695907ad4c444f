// Finds the letter that each quad of a text shows, even if an earlier modifier has repeated all the
// quads. In other graphics, each quad counts as a letter.
#pragma once
#include "engine/canvas/text.h"
#include "engine/node/node.h"

class LetterQuads {
public:
    explicit LetterQuads(const Node& node) {
        if (const Text* const text = node.Find<Text>()) quads_ = &text->DrawnLetters();
    }
    int LetterOf(std::size_t quad) const { return HasQuads() ? At(quad).letterIndex : int(quad); }
    bool IsBehind(std::size_t quad) const { return HasQuads() && At(quad).isBehind; }

private:
    bool HasQuads() const { return quads_ && !quads_->empty(); }
    const LetterQuad& At(std::size_t quad) const { return (*quads_)[quad % quads_->size()]; }

    const std::vector<LetterQuad>* quads_ = nullptr;
};

/*
 * Computes an alpha for each letter from its index and the progression, then fades the corners and
 * pushes them outwards to match. LetterQuads supplies the index, so this also works after a
 * modifier that repeats the quads.
 */
#include "TypeWriterEffect.h"

#include "LetterQuads.h"
#include "VertexColour.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>

void TypeWriterEffect::Members(MemberList& m) {
    m("progression", progression_, "Number of letters shown");
    m("fadeSize", fadeSize_, "Number of letters that appear at the same time");
    m("scaleEffectAmount", scaleEffectAmount);
}

void TypeWriterEffect::Modify(std::vector<Vertex>& corners) {
    constexpr Vector2 outwards[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    const LetterQuads quads(Owner());
    // At least 1, because the alpha is divided by it.
    const float shown = floorf(progression_), fade = float(std::max(fadeSize_, 1));
    for (std::size_t i = 0; i < corners.size(); ++i) {
        // With 7 letters shown and a fade of 5, letters 0 to 2 are opaque, letter 4 has alpha 0.6
        // and letter 7 is still invisible.
        const float alpha = std::clamp((shown - float(quads.LetterOf(i / 4))) / fade, 0.0f, 1.0f);
        const Vector2 push = outwards[i % 4] * (scaleEffectAmount * (1 - alpha));
        corners[i].x += push.x;
        corners[i].y += push.y;
        corners[i].colour = VertexColour::WithAlpha(corners[i].colour, alpha);
    }
}

/*
 * Copies the rounded progression to the text's number of visible letters on creation, on each
 * update and when it is set.
 */
#include "GlyphkitTypeWriterEffect.h"

#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"

#include <cmath>

void GlyphkitTypeWriterEffect::Members(MemberList& m) {
    m("progression", progression_, "Number of letters shown");
    m("fadeSize", fadeSize_);
}

void GlyphkitTypeWriterEffect::SetProgression(float progression) {
    progression_ = progression;
    Apply();
}

void GlyphkitTypeWriterEffect::Apply() {
    // Halves go to the even number in the default rounding mode: 2.5 shows 2 letters, 3.5 shows 4.
    if (Text* const text = Owner().Find<Text>())
        text->visibleLetters = int(std::nearbyint(progression_));
}

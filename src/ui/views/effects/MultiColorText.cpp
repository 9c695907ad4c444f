/*
 * Colours the four corners of each quad by the index of its letter, and skips quads that lie
 * behind the letters.
 */
#include "MultiColorText.h"

#include "LetterQuads.h"
#include "VertexColour.h"
#include "foundation/records/members.h"

void MultiColorText::Members(MemberList& m) { m("colours", colors); }

void MultiColorText::Modify(std::vector<Vertex>& corners) {
    // The remainder below would divide by zero. With 3 colours, letter 4 gets colors[1].
    if (colors.empty()) return;
    const LetterQuads quads(Owner());
    for (std::size_t i = 0; i < corners.size(); ++i)
        if (!quads.IsBehind(i / 4))
            corners[i].colour =
                VertexColour::From(colors[std::size_t(quads.LetterOf(i / 4)) % colors.size()]);
}

// The colours of a reward's amount.
#pragma once
#include "foundation/values/colour.h"

class MemberList;
class Node;
class Text;

struct LevelRewardItemColorSet {
    Colour shadowColor, outlineColor;
    Colour gradientTopColor, gradientBottomColor;  // texts without a gradient take the first one

    void Members(MemberList& m);
    void SetColors(Text& text) const;
    void Colorize(Node& element) const;  // all that is below it, hidden things too
};

// The colours of a reward's amount, or of the badge with its multiplier.
#pragma once
#include "foundation/values/colour.h"

class MemberList;
class Node;
class Text;

struct LevelRewardItemColorSet {
    Colour shadowColor, outlineColor;
    Colour gradientTopColor, gradientBottomColor;  // texts without a gradient use the top colour

    void Members(MemberList& m);
    void SetColors(Text& text) const;
    void Colorize(Node& element) const;  // everything below it, even if hidden
};

/*
 * Reads a picture for each of five colours from the data and finds the one for a given colour.
 */
#include "ColourPictures.h"

#include "engine/draw/picture.h"

void ColourPictures::Members(MemberList& m) {
    m("red", red);
    m("green", green);
    m("blue", blue);
    m("yellow", yellow);
    m("pink", pink);
}

// Any other value, such as None or several colours together, gives null.
const Picture* ColourPictures::Find(MatchColors colour) const {
    switch (colour) {
        case MatchColors::Red: return red;
        case MatchColors::Green: return green;
        case MatchColors::Blue: return blue;
        case MatchColors::Yellow: return yellow;
        case MatchColors::Pink: return pink;
        default: return nullptr;
    }
}

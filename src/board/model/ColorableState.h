// The states that give a piece a colour.
#pragma once
#include "MatchColors.h"
#include "board/definitions/RuntimeState.h"
#include "foundation/events/event.h"

// A colour that can be set from outside, for example at random.
struct IStateWithAssignableColour {
    virtual ~IStateWithAssignableColour() = default;
    MatchColors Colors() const { return colors_; }
    void SetColors(MatchColors colors);

    Event<> ColorChanged;

protected:
    MatchColors colors_ = MatchColors::None;
};

// The colour by which a piece matches.
struct ColorableState final : StateBase<ColorableState>, IStateWithAssignableColour {
    void Members(MemberList& m) override { m("hp", colors_); }  // not a mistake: levels use "hp"

    static MatchColors TryGetColour(const Piece* piece);  // None if it's null or colourless
};

// Only hits of this colour and attacks of type Power get through to the piece.
struct HitByColourState final : StateBase<HitByColourState>, IStateWithAssignableColour {
    void Members(MemberList& m) override { m("c", colors_); }
};

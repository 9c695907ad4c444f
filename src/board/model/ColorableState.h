// The states that give a piece a colour.
#pragma once
#include "MatchColors.h"
#include "board/definitions/RuntimeState.h"
#include "foundation/events/event.h"

// A colour that may be set from outside, at random too.
struct IStateWithAssignableColour {
    virtual ~IStateWithAssignableColour() = default;
    MatchColors Colors() const { return colors_; }
    void SetColors(MatchColors colors);

    Event<> ColorChanged;

protected:
    MatchColors colors_ = MatchColors::None;
};

// The colour by which a piece matches.
struct ColorableState final : StateOf<ColorableState>, IStateWithAssignableColour {
    void Members(MemberList& m) override { m("hp", colors_); }  // "hp" is no mistake: levels say so

    static MatchColors TryGetColour(const Piece* piece);  // none without a piece or a state
};

// The colour that hits such a piece.
struct HitByColourState final : StateOf<HitByColourState>, IStateWithAssignableColour {
    void Members(MemberList& m) override { m("c", colors_); }
};

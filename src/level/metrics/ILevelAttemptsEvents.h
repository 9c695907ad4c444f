// Events from the boards of all attempts, for code that counts them.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"

struct PieceInfoDTO;

NAMED_ENUM(PowerPieceType, Invalid, Rocket, Bomb, Seeker, Magic)
NAMED_ENUM(PowerPieceComboType, Invalid, Magic2Rocket, Magic2Seeker, Magic2Bomb, Magic2Magic,
           Bomb2Rocket, Bomb2Seeker, Bomb2Bomb, Seeker2Rocket, Seeker2Seeker, Rocket2Rocket)

struct ILevelAttemptsEvents {
    virtual ~ILevelAttemptsEvents() = default;
    Event<> NewAttemptStarted;  // listeners reset their counters
    Event<PowerPieceType> PowerPieceCreatedFromNormalPieceMerge;
    Event<PowerPieceComboType> PowerPieceComboTriggered;
    Event<const std::string&> InvalidTapOnPieceId;
    Event<const PieceInfoDTO&, const PieceInfoDTO&> InvalidSwap;  // from, to
};

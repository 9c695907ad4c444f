// A blocker that turns into an ordinary piece, in the colour that was matched next to it.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/model/PieceBusyness.h"
#include "board/systems/ISystem.h"

struct MirrorState final : StateBase<MirrorState> {
    enum State { Damaged, Destroyed, Mirrored };

    CellAttackInfo lastAttackInfo;
    Event<State> StateChanged;  // the rules never pass Destroyed

    void TransientMembers(MemberList& m) override {
        m("hitType", lastAttackInfo.hitType);
        m("colours", lastAttackInfo.matchColours);
    }
};

struct Mirror final : ComponentWithState<MirrorState> {
    // Set on the dying mirror, and on the piece that takes its place.
    struct BusyState final : IBusyState {};

    // Seconds, one after another: until the new piece appears, until it's no longer busy, and until
    // it can fall. GameBoard/Effects/MirrorTurns must cover the mirror until the new piece appears.
    float delayAfterNormalPieceAttack = 0, delayAfterSpawningOfNormalPiece = 0,
          gravityDelayAfterSpawning = 0;
    std::string mirrorablePieceDefinition;  // the id of the new piece

    void Members(MemberList& m) override;
    std::string FindMissingRequirement(const PieceDefinition& own,
                                       const PieceDefinitions& all) const override;
    void PieceInitialized(Piece& piece) const override;
};

class MirrorSystem final : public ISystem {
public:
    explicit MirrorSystem(IAttackSystem& attackSystem);

private:
    Connection pieceHit_, pieceWasHit_;
};

// A blocker that becomes an ordinary piece, in the colour that was matched beside it.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/model/PieceBusyness.h"
#include "board/systems/ISystem.h"

struct MirrorState final : StateOf<MirrorState> {
    enum State { Damaged, Destroyed, Mirrored };

    CellAttackInfo lastAttackInfo;
    Event<State> StateChanged;  // the rules never tell of Destroyed

    void UnstoredMembers(MemberList& m) override {
        m("hitType", lastAttackInfo.hitType);
        m("colours", lastAttackInfo.matchColours);
    }
};

struct Mirror final : ComponentWith<MirrorState> {
    // Of the dying mirror, and of the piece that takes its place.
    struct BusyState final : IBusyState {};

    // Seconds: until the new piece is there, until others may touch it, until it may fall.
    float delayAfterNormalPieceAttack = 0, delayAfterSpawningOfNormalPiece = 0,
          gravityDelayAfterSpawning = 0;
    std::string mirrorablePieceDefinition;  // the id of the new piece

    void Members(MemberList& m) override;
    std::string FindMissing(const PieceDefinition& own, const PieceDefinitions& all) const override;
    void PieceInitialized(Piece& piece) const override;
};

class MirrorSystem final : public ISystem {
public:
    explicit MirrorSystem(IAttackSystem& attackSystem);

private:
    Connection pieceHit_, pieceWasHit_;
};

// How many hits a launcher needs, what it does then, and its progress.
#pragma once
#include "board/definitions/RuntimeState.h"
#include "board/model/MatchColors.h"
#include "foundation/events/event.h"

struct LauncherState final : StateBase<LauncherState> {
    int hitsNeededToSpawn = 0;
    bool disableAfterGoalIsReached = false;
    int spawnAmount = 0;
    MatchColors colorToSpawn = MatchColors::None;

    Event<> HitsChanged, IsDisabledChanged, PiecesToReplaceChanged;

    // Falls below 0 if the damage overshoots: 4 hits with 3 needed give -1. So test for 0 or less,
    // not for equality.
    int HitsLeftToSpawn() const { return hitsNeededToSpawn - hits_; }
    bool IsDisabled() const { return isDisabled_; }
    const std::vector<Piece*>& PiecesToReplace() const { return piecesToReplace_; }

    void Hit(int damage) {
        hits_ += damage;
        HitsChanged.Raise();
    }
    void ResetHits() {
        hits_ = 0;
        HitsChanged.Raise();
    }
    // No method switches the launcher on again.
    void Disable() {
        isDisabled_ = true;
        IsDisabledChanged.Raise();
    }
    void SetPiecesToReplace(std::vector<Piece*> pieces) {
        piecesToReplace_ = std::move(pieces);
        PiecesToReplaceChanged.Raise();
    }
    // Raises no event, unlike SetPiecesToReplace, so listeners aren't told when the list is
    // emptied.
    void ClearPiecesToReplace() { piecesToReplace_.clear(); }

    void Members(MemberList& m) override {
        m("hn", hitsNeededToSpawn);
        m("dg", disableAfterGoalIsReached);
        m("sa", spawnAmount);
        m("cts", colorToSpawn);
    }
    // Only progress goes here; the settings are in Members. The pieces of the current launch are
    // in neither list.
    void TransientMembers(MemberList& m) override {
        m("hits", hits_);
        m("off", isDisabled_);
    }

private:
    int hits_ = 0;  // since the last launch
    bool isDisabled_ = false;
    // Not owned. A piece may be removed from the board while it's still listed here.
    std::vector<Piece*> piecesToReplace_;  // of the current launch
};

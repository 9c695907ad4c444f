// The parts of the button box's screen.
#pragma once
#include "MasterMindPiece.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

class MasterMindAssetModel;
class MasterMindModel;
class ScrollView;
struct MasterMindGuessResult;

// The row of buttons for the current guess.
class CurrentGuessPanel : public Component {
public:
    void Members(MemberList& m) override { m("pieces", piecesRoot_); }

    Event<int> RemovePieceRequested;  // passes the button's index in the row

    void Show(const MasterMindModel& model, const MasterMindAssetModel& assets);
    // Shows for one button of the guess after another whether its colour is right.
    Routine ShowAnswer(MasterMindGuessResult result) const;

private:
    void SetLength(std::size_t length, const MasterMindAssetModel& assets);

    Ref<Node> piecesRoot_;
    std::vector<Ref<MasterMindPiece>> pieceInstances_;
    std::vector<Connection> clicks_;
};

// All buttons of the stage, with holes where buttons have been moved to the row.
class MasterMindChoicesPanel : public Component {
public:
    void Members(MemberList& m) override { m("buttons", buttonsArea_); }

    Event<int> PieceChosen;  // passes the button's colour

    void Show(const MasterMindModel& model, const MasterMindAssetModel& assets);

private:
    Ref<Node> buttonsArea_;
    std::vector<Ref<MasterMindPiece>> choicePieceInstances_;
    std::vector<Connection> clicks_;
};

// The earlier guesses, with the latest at the bottom. The list scrolls there after each guess,
// unless the player drags it.
class MasterMindHistoryPanel : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnEndOfFrame() override;
    void Show(const MasterMindModel& model, const MasterMindAssetModel& assets);

private:
    void AddGuess(const MasterMindGuessResult& guess, const MasterMindAssetModel& assets);

    Ref<Node> row_, empty_;
    float pieceSize_ = 88;
    std::vector<Ref<Node>> entries_;
    Ref<ScrollView> list_;
    Connection dragBegan_;
    // The number of frames for which the list stays at the bottom, because new rows get their
    // height late.
    int framesToSettle_ = 0;
};

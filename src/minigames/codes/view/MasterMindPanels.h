// The parts of the button box's screen.
#pragma once
#include "MasterMindPiece.h"
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

class MasterMindAssetModel;
class MasterMindModel;
class ScrollView;
struct MasterMindGuessResult;

// The row that is being sewn on.
class CurrentGuessPanel : public Component {
public:
    void Members(MemberList& m) override { m("pieces", piecesRoot_); }

    Event<int> RemovePieceRequested;  // tells the place

    void Show(const MasterMindModel& model, const MasterMindAssetModel& assets);
    // One button after the other.
    Routine ShowAnswer(MasterMindGuessResult result) const;

private:
    void SetLength(std::size_t length, const MasterMindAssetModel& assets);

    Ref<Node> piecesRoot_;
    std::vector<Ref<MasterMindPiece>> pieceInstances_;
    std::vector<Connection> clicks_;
};

// All buttons of the stage. What lies in the row has left a hole.
class MasterMindChoicesPanel : public Component {
public:
    void Members(MemberList& m) override { m("buttons", buttonsArea_); }

    Event<int> PieceChosen;  // tells the colour

    void Show(const MasterMindModel& model, const MasterMindAssetModel& assets);

private:
    Ref<Node> buttonsArea_;
    std::vector<Ref<MasterMindPiece>> choicePieceInstances_;
    std::vector<Connection> clicks_;
};

// What was tried, the latest at the lower end. The list around it glides there with each new one,
// unless a finger holds it.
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
    Connection held_;
    int framesToSettle_ = 0;  // at the lower end: a new row has its height only in the next frame
};

// The goal panel of a level: a slot for each goal and, if the level is timed, the time left.
#pragma once
#include "ICollectGoalPanel.h"
#include "VisualGoalSlot.h"
#include "board/view/board/StillPlaying.h"
#include "engine/node/template_path.h"

class ClipPlayer;
class LevelAttemptTimer;
struct ILevelAttempt;

class VisualCollectGoalWidget : public Component,
                                public ICollectGoalPanel,
                                public IPlayingAnimation {
public:
    void Members(MemberList& m) override;
    virtual void InjectLevelAttempt(ILevelAttempt& attempt);
    void OnEndOfFrame() override;
    void ClearSlots();  // empties the list, but keeps the slots' nodes

    bool IsPlaying() const override;

    void TransferToPanelLayer(Node& piece) override;
    Vector3 GetPiecePanelLayerPosition(const Node& piece) const override;
    bool GetFinalPosition(std::string_view pieceId, MatchColors colors,
                          Vector3& place) const override;
    Vector2 GetGoalIconSize() const override;
    void UpdateGoalNumber(std::string_view pieceId, MatchColors colors, bool hadPieceAnimateToGoal,
                          int amountCollected) override;
    void SetupGoals(const std::vector<std::pair<IGoalData*, VisualGoalPiece*>>& goals) override;

protected:
    int AmountToCollect() const;  // of all goals together

    Ref<Text> timerLabel_;

private:
    bool HasTimeRunOut() const;
    void UpdateTimeIsUpSign() const;
    VisualGoalSlot* FindSlot(std::string_view pieceId, MatchColors colors) const;

    Ref<Node> animatingPivot_, slotGrid_;
    TemplatePath slotTemplate_;
    // Inactive until the time is up. The level only ends after its clip, which never plays while
    // the panel is hidden. So a panel with this also needs a noGoalsNode_.
    Ref<ClipPlayer> timeIsUp_;
    Ref<Node> noGoalsNode_;  // shown if there are no goals; null: the panel is hidden instead
    std::vector<Ref<VisualGoalSlot>> slots_;
    Vector2 lastSlotSize_;
    const LevelAttemptTimer* timer_ = nullptr;
};

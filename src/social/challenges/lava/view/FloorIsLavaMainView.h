// The main view: a row of tiles in the jam, with the players on the tile that they've reached.
// After a level, it shows who moves on and who falls.
#pragma once
#include "FloorIsLavaMainViewData.h"
#include "FloorIsLavaTile.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "ui/views/stack/GenericView.h"

class FloorIsLavaAvatarContainer;

class FloorIsLavaMainView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnFirstRun() override { PlayCrowdSound(); }
    void OnUpdate() override {
        animationFiber_.Step();
        fullFrameRateNode_->SetActive(IsMoving());
    }
    void OnDestroyed() override { animationFiber_.Terminate(); }
    // A tap closes the view even during the animation, except while the level counter moves after
    // the last level of a sprint.
    bool AwaitsAnswer() const override { return !IsComplete() || !IsMoving(); }

    int AvatarsCapacity() const;
    void UpdateVisuals(const FloorIsLavaMainViewData& data);
    void Animate(const FloorIsLavaMainViewData& data);
    bool IsMoving() const { return !animationFiber_.IsTerminated(); }

    Event<> Dismiss, OpenInfoView;

private:
    using Self = Ref<FloorIsLavaMainView>;
    using Faces = FloorIsLavaTile::Faces;

    void BuildTiles();
    void UpdateLabels();
    void UpdatePivots() const;
    void SetupCompetitors();
    const FloorIsLavaTile& TileAt(int progress) const;
    bool IsComplete() const { return cachedData_.Levels.Current >= cachedData_.Levels.Total; }
    void InvokeDismiss();
    void PlayCrowdSound() const;

    static Routine GetJumpAnimations(Self self, FloorIsLavaMainViewData to);
    static Routine ProgressAvatars(Self self, const FloorIsLavaTile& tile, Faces faces, int from);
    Routine DropAvatars(const Faces& doomed, const FloorIsLavaMainViewData& to) const;
    Routine AnimateCounter(const Ref<FloorIsLavaCounter>& counter, FloorIsLavaCounterData from,
                           FloorIsLavaCounterData to, float seconds) const;
    void ShowFinalState(const FloorIsLavaMainViewData& data);

    Ref<FloorIsLavaCounter> levelCounter_, playersCounter_;
    Ref<Text> descriptionText_, rewardAmount_;
    std::vector<Ref<Node>> tileTemplates_;  // copied in turn, never shown themselves
    Ref<Node> lastTile_, contentParent_;
    Vector2 tileStep_{110, 560};
    Ref<FloorIsLavaAvatarContainer> avatarContainer_, droppedAvatarsContainer_;
    Ref<Node> tapToContinue_, defaultTextPivot_, lostTextPivot_, fullFrameRateNode_;
    float delayBetweenJumpTypes_ = 0.1f, counterAnimationDuration_ = 0.3f;
    Curve counterAnimationCurve_;
    NamedCall crowdSound_, groupSound_, fewPlayersSound_;

    std::string description_;  // {0} is the number of levels
    std::vector<Ref<FloorIsLavaTile>> tiles_;
    FloorIsLavaMainViewData cachedData_;  // what is shown now
    Fiber animationFiber_{FiberBucket::Manual};
};

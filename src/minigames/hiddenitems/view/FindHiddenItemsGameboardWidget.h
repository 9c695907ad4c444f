// Shows the board: things, and the heaps of dust that cover them.
#pragma once
#include "engine/canvas/image.h"
#include "engine/motion/particles.h"
#include "engine/node/named_call.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber_runner.h"
#include "minigames/hiddenitems/FindHiddenItemsBoards.h"
#include "ui/views/tutorials/IHiddenItemsView.h"
#include "ui/views/widgets/AnimatedWidget.h"

class FindHiddenItemsAssetModel;
class FindHiddenItemsHolderSlot;
class HiddenItemsHolderWidget;
struct IFindHiddenItemsGameboard;

class FindHiddenItemsObstacle : public Component, public IHiddenItemsObstacle {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(const Picture* sprite, int x, int y, bool visible);
    void Clear();  // hides it in a cloud of dust
    void SetTappable(bool tappable) override { tappable_ = tappable; }
    Button& GetButton() const override;
    bool Visible() const { return visible_; }
    bool IsAt(int x, int y) const { return x == x_ && y == y_; }

    Event<int, int> OnTap;

private:
    void SetVisibility(bool visible);

    NamedCall clears_;
    int x_ = 0, y_ = 0;
    bool tappable_ = true, visible_ = true;
};

// A thing on the board. When it's found, it grows, flies to its place on the shelf and settles
// there.
class HiddenItem : public AnimatedWidget {
public:
    void Members(MemberList& m) override;

    void Initialize(const HiddenItemData& data, float tileSize);
    void AnimateRevealed(FindHiddenItemsHolderSlot& slot, float delay, Node& flight);
    bool IsAnimating() const { return !animationFiber_.IsTerminated(); }
    const HiddenItemData& Data() const { return data_; }

private:
    using Slot = Ref<FindHiddenItemsHolderSlot>;
    Routine Run(Slot slot, float delay, Ref<Node> flight);
    Routine Show();
    Routine FlyTo(const Slot& slot);
    Routine SettleIn(const Slot& slot);
    Routine ScaleTo(float scale, float seconds, const Curve& curve) const;

    HiddenItemData data_;
    NamedCall reveals_, settles_;
    Ref<Particles> itemFlyingParticles_;
    float itemScaleUp_ = 1.2f, itemScaleUpDuration_ = 0.3f, flyingDuration_ = 0.6f,
          aboveSlotScaleOffset_ = 0.15f, flyingCurveMidPoint_ = 0.5f, inSlotDuration_ = 0.3f,
          zRotation_ = 8;
    Curve itemScaleUpCurve_, itemFlyingCurve_, itemInSlotCurve_;
};

class FindHiddenItemsGameboardWidget : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { running_.Step(); }

    Event<int, int> ObstacleTapped;

    // Things that have been found already are placed on the shelf.
    void SpawnGameboard(const FindHiddenItemsAssetModel& assets,
                        const IFindHiddenItemsGameboard& gameboard, const Picture* obstacle,
                        HiddenItemsHolderWidget& holder);
    Routine AnimateIn() const;
    Routine AnimateOut() const;

    void AnimateItemRevealed(const std::string& positionalId,
                             const HiddenItemsHolderWidget& holder);
    void AnimateDestroyObstacle(int x, int y);
    void AnimateDestroyAllObstacles();  // waits until the last broom has disappeared

    bool IsDone() const;  // nothing is moving, and no heap is left
    bool IsStable() const { return runningSweeps_ == 0; }
    bool IsAtRest() const;  // nothing is flying or being swept

    void SetObstaclesTappable(bool tappable) const;
    std::vector<IHiddenItemsObstacle*> FindObstaclesWithHiddenItemOfSize(int width,
                                                                         int height) const;

private:
    using Self = Ref<FindHiddenItemsGameboardWidget>;
    static Routine DestroyObstacle(Self self, Ref<FindHiddenItemsObstacle> obstacle);
    static Routine DestroyAllObstacles(Self self);
    void FitTiles(int boardSize);
    void PlaceOnBoard(Node& element, Vector2 cell, Vector2 size) const;
    void SpawnItems(const FindHiddenItemsAssetModel& assets,
                    const IFindHiddenItemsGameboard& gameboard, HiddenItemsHolderWidget& holder);
    void SpawnObstacles(const FindHiddenItemsAssetModel& assets,
                        const IFindHiddenItemsGameboard& gameboard, const Picture* picture);
    FindHiddenItemsObstacle* FindObstacle(int x, int y) const;
    std::vector<IHiddenItemsObstacle*> FindObstaclesOver(const HiddenItemData& item) const;

    Ref<Node> container_, frame_, tiles_, brooms_, flight_;
    TemplatePath broom_;
    float broomDuration_ = 0.5f, tileDestructionDelay_ = 0.2f, frameOffset_ = 30,
          maxTileSize_ = 220, tileSize_ = 0, movementDuration_ = 0.5f;
    int minimalGameboardSize_ = 4, boardSize_ = 0;
    Vector2 broomOffset_, comesFrom_, leavesTo_;
    Curve movementCurve_;
    std::vector<Ref<HiddenItem>> hiddenItems_;  // still hidden when the board was opened
    std::vector<Ref<FindHiddenItemsObstacle>> obstacles_;
    std::vector<Connection> taps_;
    FiberRunner running_{FiberBucket::Manual};
    int runningSweeps_ = 0;  // still being shown
};

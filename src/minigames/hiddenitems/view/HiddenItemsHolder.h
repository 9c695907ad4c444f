// The shelf for things that were found. When a board is cleared, the shelf's chest flies to the
// player's rewards, and the next shelf appears from behind a sheet.
#pragma once
#include "engine/motion/clip_player.h"
#include "engine/node/node.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/routine.h"

#include <vector>

class FindHiddenItemsHolderSlot : public Component {
public:
    void Members(MemberList& m) override;

    // Places the thing in this slot.
    void SetItemAndSize(Node& item);

    const std::string& TargetItemID() const { return targetItemID_; }
    float TargetItemScale() const { return targetItemScale_; }
    bool occupied = false;  // set as soon as its thing is on its way

private:
    std::string targetItemID_;
    float targetItemScale_ = 1;
};

// A part that moves out of the way when its shelf is done.
struct HolderSurrounding {
    Ref<Node> part;
    Vector2 movesTo;

    void Members(MemberList& m) {
        m("part", part);
        m("movesTo", movesTo);
    }
};

class FindHiddenItemsHolderComponent : public Component {
public:
    void Members(MemberList& m) override;

    // The first free slot for this thing, or null.
    FindHiddenItemsHolderSlot* GetSlot(const std::string& hiddenItemId) const;
    const Ref<Node>& Chest() const { return chest_; }
    void ShowEnd() const;

    Routine Hide(float seconds, const Curve& curve) const;
    Routine RevealNext() const;

private:
    Ref<ClipPlayer> curtains_;
    std::vector<HolderSurrounding> surroundings_;
    Ref<Node> chest_, end_;
};

class HiddenItemsHolderWidget : public Component {
public:
    void Members(MemberList& m) override;

    // Either path may be empty.
    void ShowHolder(const TemplatePath& current, const TemplatePath& next);
    FindHiddenItemsHolderSlot* GetSlot(const std::string& positionalId) const;

    Routine FinishHolder(Ref<Node> reward) { return FlyToReward(*this, reward); }
    Routine UpdateHolders(TemplatePath next) { return ChangeHolder(*this, std::move(next)); }

private:
    using Self = Ref<HiddenItemsHolderWidget>;
    static Routine FlyToReward(Self self, Ref<Node> reward);
    static Routine ChangeHolder(Self self, TemplatePath next);
    Routine FlyChest(const Ref<Node>& chest, Vector3 to) const;
    void CreateNextHolder(const TemplatePath& holder);

    Ref<Node> currentPivot_, nextPivot_, flightPivot_;
    Ref<FindHiddenItemsHolderComponent> holder_, nextHolder_;
    Curve environmentCurve_, bounceCurve_, flyCurve_, flyScaleCurve_;
    float environmentDuration_ = 1, bounceScale_ = 0.8f, bounceDuration_ = 0.5f, tilt_ = 5,
          flyDuration_ = 1, flyMidPoint_ = 0.5f, flyEndScale_ = 1;
};

// Parts of the lives screen, and a button that opens it from anywhere.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/text.h"
#include "foundation/values/curve.h"
#include "ui/flights/BezierCurves.h"

struct IFlowStack;
struct ILivesFlowFactory;
struct ILivesManager;
struct ILivesTimer;

struct IInjectLivesTimer {
    virtual ~IInjectLivesTimer() = default;
    virtual void Inject(const ILivesTimer& livesTimer) = 0;
};

struct IInjectLivesFlowFactory {
    virtual ~IInjectLivesFlowFactory() = default;
    virtual void Inject(ILivesFlowFactory& livesFlowFactory, IFlowStack& flowStack) = 0;
};

// Shows the time until the next life, or until unlimited lives end.
class LivesTimerLabel : public Component, public IInjectLivesTimer {
public:
    void Members(MemberList& m) override { m("timeCounterLabel", timeCounterLabel_); }
    void Inject(const ILivesTimer& livesTimer) override;
    void Refresh() const;

private:
    Ref<Text> timeCounterLabel_;
    const ILivesTimer* livesTimer_ = nullptr;
};

// Shows the time until the next life, and ignores unlimited lives.
class RefillViewClock : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("timeLeftText", timeLeftText_); }
    void OnUpdate() override;
    void Inject(const ILivesManager& livesManager) {
        livesManager_ = &livesManager;
        Refresh();
    }

private:
    void Refresh();

    Ref<Text> timeLeftText_;
    const ILivesManager* livesManager_ = nullptr;
    double lastPauseTimeStamp_ = 0;  // the last refresh, in seconds of game time
};

class FlyingHeartAnimation : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(Vector3 fromWorldPosition, Vector3 toWorldPosition);
    void UpdateProgress(float progress) const;  // from 0 to 1

private:
    Ref<Graphic> image_;
    Curve moveCurve_, scaleCurve_, alphaCurve_;
    QuadraticMidPointBezier bezierData_;
    Vector3 baseLocalScale_;
};

class LivesFlowButton : public Component, public IInjectLivesFlowFactory {
public:
    void Members(MemberList& m) override { m("isActive", isActive_); }
    void Actions(ActionList& a) override;
    void Inject(ILivesFlowFactory& livesFlowFactory, IFlowStack& flowStack) override;

private:
    void OpenLives() const;

    bool isActive_ = true;
    ILivesFlowFactory* livesFlowFactory_ = nullptr;
    IFlowStack* flowStack_ = nullptr;
};

#include "SkydiveSky.h"

#include "engine/node/rectangle.h"
#include "foundation/random/random.h"
#include "foundation/time/clock.h"

#include <algorithm>

// ---------------------------------------------------------------- the ground
void SnofflesSkydiveNightmareBackground::OnUpdate() {
    if (!std::exchange(isLaidOut_, true)) {
        const Vector2 view = Owner().Parent()->GetRectangle().Size();
        const float side = std::max(view.x, view.y);
        Owner().GetRectangle().SetSize({side, side});
    }
    if (!isPaused) backgroundMovementFiber_.Step();
}

Routine SnofflesSkydiveNightmareBackground::MoveBackground(float timeToEnd) {
    for (float time = 0; time < timeToEnd; time += frameClock.step) {
        const float way =
            Owner().GetRectangle().Size().y - Owner().Parent()->GetRectangle().Size().y;
        Owner().position.y = way * time / timeToEnd;
        co_yield NextStep;
    }
}

// ---------------------------------------------------------------- the clouds
void SnofflesSkydiveNightmareCloudAnimation::Members(MemberList& m) {
    m("cloudSprites", cloudSprites_);
    m("poolSize", poolSize_);
    m("minSize", minSize_);
    m("maxSize", maxSize_);
    m("sizeSpeedMultiplierFast", sizeSpeedMultiplierFast_);
    m("sizeSpeedMultiplierSlow", sizeSpeedMultiplierSlow_);
    m("timeToSlowDown", timeToSlowDown_);
}

void SnofflesSkydiveNightmareCloudAnimation::CreatePool() {
    sizeSpeedMultiplier_ = sizeSpeedMultiplierFast_;
    for (int i = 0; i < poolSize_ && !cloudSprites_.empty(); ++i) {
        Node& node = Owner().AddChild("Cloud" + std::to_string(i));
        node.layer = Owner().layer;
        Cloud& cloud = movingClouds_.emplace_back(node.Add<Image>());
        cloud.image->touch = false;
        Spawn(cloud);
    }
    RebuildOrder();
}

// Places a cloud below the lower edge.
void SnofflesSkydiveNightmareCloudAnimation::Spawn(Cloud& cloud) const {
    VellumRandom random;
    cloud.image->picture = cloudSprites_[std::size_t(random.Range(0, int(cloudSprites_.size())))];
    cloud.size = random.RangeFloat(minSize_, maxSize_);
    Node& node = cloud.image->Owner();
    node.GetRectangle().Write({.anchorLow = {0.5f, 0.5f},
                               .anchorHigh = {0.5f, 0.5f},
                               .difference = {cloud.size, cloud.size}});
    const Rect area = Owner().GetRectangle().Local();
    node.position = {random.RangeFloat(area.x, area.High().x), area.y - cloud.size * 0.5f, 0};
}

// Large clouds are drawn in front, because they're nearer.
void SnofflesSkydiveNightmareCloudAnimation::RebuildOrder() {
    std::ranges::stable_sort(movingClouds_, {}, &Cloud::size);
    for (std::size_t i = 0; i < movingClouds_.size(); ++i)
        movingClouds_[i].image->Owner().SetIndex(int(i));
}

void SnofflesSkydiveNightmareCloudAnimation::OnUpdate() {
    if (movingClouds_.empty()) CreatePool();
    slowDownFiber_.Step();
    const float top = Owner().GetRectangle().Local().High().y;
    bool isAnyNew = false;
    for (Cloud& cloud : movingClouds_) {
        Node& node = cloud.image->Owner();
        node.position.y += cloud.size * sizeSpeedMultiplier_ * frameClock.step;
        if (node.position.y <= top + cloud.size * 0.5f) continue;
        Spawn(cloud);
        isAnyNew = true;
    }
    if (!isAnyNew) return;
    RebuildOrder();
    CloudPassed.Raise();
}

Routine SnofflesSkydiveNightmareCloudAnimation::SlowDownRoutine() {
    for (float time = 0; time < timeToSlowDown_;) {
        time += frameClock.step;
        const float part = std::min(time / timeToSlowDown_, 1.0f);
        sizeSpeedMultiplier_ =
            sizeSpeedMultiplierFast_ + (sizeSpeedMultiplierSlow_ - sizeSpeedMultiplierFast_) * part;
        co_yield NextStep;
    }
}

/*
 * Steps the UISprite on the same node through the names in its atlas that start with a prefix.
 * FindNames collects and sorts the names on the first run and when the prefix changes; OnUpdate
 * adds up frame time and hands the next name to the sprite. With fewer than two names the sprite
 * is left alone.
 */
#include "UISpriteAnimation.h"

#include "foundation/time/clock.h"
#include "ui/toolkit/elements/CompareNames.h"

#include <algorithm>

void UISpriteAnimation::Members(MemberList& m) {
    m("framesPerSecond", framesPerSecond);
    m("namePrefix", prefix_);
}

std::string UISpriteAnimation::FindError() const {
    return Owner().Find<UISprite>() ? "" : "there must be a sprite on the same node";
}

void UISpriteAnimation::SetNamePrefix(std::string prefix) {
    if (prefix == prefix_) return;
    prefix_ = std::move(prefix);
    FindNames();
}

void UISpriteAnimation::FindNames() {
    spriteNames_.clear();
    const UISprite* const sprite = Owner().Find<UISprite>();
    if (!sprite || !sprite->Atlas()) return;
    for (const UIAtlas::Sprite& one : sprite->Atlas()->SpriteList())
        if (one.name.starts_with(prefix_)) spriteNames_.push_back(one.name);
    std::ranges::stable_sort(spriteNames_, [](const std::string& a, const std::string& b) {
        return CompareNames(a, b) < 0;
    });
}

void UISpriteAnimation::OnUpdate() {
    UISprite* const sprite = Owner().Find<UISprite>();
    if (spriteNames_.size() < 2 || !sprite) return;
    delta_ += frameClock.step;
    const float length = framesPerSecond > 0 ? 1 / float(framesPerSecond) : 0;
    if (length >= delta_) return;
    // The rest is carried over: at 30 names per second and a delta_ of 0.05, about 0.017 stays for
    // the next update. An update moves on by one name at most, however long the frame was.
    delta_ = length > 0 ? delta_ - length : 0;
    // index_ isn't reset when the names are collected again, so the remainder also brings it back
    // into the range of a shorter list.
    index_ = (index_ + 1) % spriteNames_.size();
    sprite->SetSpriteName(spriteNames_[index_]);
}

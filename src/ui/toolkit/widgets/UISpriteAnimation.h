// Shows all sprites whose names start with namePrefix, one after another, in this order: "coin_1",
// "coin_10", "coin_2".
#pragma once
#include "UISprite.h"

class UISpriteAnimation : public Component, public ICheckedContent {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { FindNames(); }
    void OnUpdate() override;
    std::string FindError() const override;

    int framesPerSecond = 30;  // 0: a new one in each frame
    const std::string& NamePrefix() const { return prefix_; }
    void SetNamePrefix(std::string prefix);

private:
    void FindNames();

    std::string prefix_;
    float delta_ = 0;  // seconds since the last change
    std::size_t index_ = 0;
    std::vector<std::string> spriteNames_;
};

// The view for choosing a minigame, with a button for each one that can be played.
#pragma once
#include "engine/draw/picture.h"
#include "engine/node/template_path.h"
#include "minigames/frame/IMinigameSelectView.h"

class Image;
class Text;

class MinigameButton final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("OnClick", [this] { OnPress.Raise(); });
    }
    void Initialize(const Picture* iconImage, const std::string& label);

    Event<> OnPress;

private:
    Ref<Image> icon_;
    Ref<Text> label_;
};

// A button for a level, for minigames that offer several levels at once.
class LevelSelectButton final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("OnClick", [this] {
            if (levelEnabled_) OnPress.Raise(levelIndex_);
        });
    }
    void Initialize(int levelIndex, bool levelEnabled);

    Event<int> OnPress;

private:
    Ref<Text> label_;
    Ref<Node> enabledRoot_, disabledRoot_;
    int levelIndex_ = -1;
    bool levelEnabled_ = false;
};

class MinigameSelectView final : public IMinigameSelectView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("DismissClicked", [this] { Dismiss.Raise(); });
    }
    void Initialize(const IMinigamesRegistry& minigames) override;

private:
    TemplatePath buttonTemplate_;
    Ref<Node> buttonsLayoutGroup_;
    std::vector<Connection> pressed_;
};

struct MinigamesFrontendAssetModel final : IMinigamesFrontendAssetModel {
    IMinigameSelectView& CreateMinigameSelectView() override;
};

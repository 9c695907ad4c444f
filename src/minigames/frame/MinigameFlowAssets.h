// A minigame's name, pictures and views outside of its levels. Each minigame has a file with these.
#pragma once
#include "engine/node/template_path.h"

class ILevelSelectView;
struct Picture;

struct IMinigameFlowAssets {
    virtual ~IMinigameFlowAssets() = default;
    virtual const Picture* Icon() const = 0;
    virtual std::string DisplayName() const = 0;
    virtual std::string PregameSubtitle() const = 0;
    virtual Node* CreatePregameBackground(Node& parent) const = 0;  // may be null
    virtual ILevelSelectView* CreateLevelSelectView() const = 0;
};

class MinigameFlowAssets final : public IMinigameFlowAssets {
public:
    void Members(MemberList& m);

    const Picture* Icon() const override { return icon_; }
    std::string DisplayName() const override;
    std::string PregameSubtitle() const override;
    Node* CreatePregameBackground(Node& parent) const override {
        return pregameBackground_.Copy(parent);
    }
    ILevelSelectView* CreateLevelSelectView() const override;

private:
    TemplatePath levelSelectView_;
    const Picture* icon_ = nullptr;
    TemplatePath pregameBackground_;
    std::string displayName_, subtitle_;
};

// Sets the alpha of a whole graphic.
#pragma once
#include "UIBaseWidget.h"

class UIFadeWidget : public UIBaseWidget {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

    float Alpha() const { return alpha_; }  // negative if it hasn't been set
    void SetAlpha(float alpha);

private:
    float initialAlpha_ = 1, alpha_ = -1;
};

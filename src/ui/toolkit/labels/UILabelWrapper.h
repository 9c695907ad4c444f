// Shows its text on a canvas, for code that only works with toolkit labels.
#pragma once
#include "UILabel.h"

class Text;

class UILabelWrapper : public UILabel {
public:
    void Members(MemberList& m) override;
    std::string FindError() const override { return {}; }

protected:
    void OnFill(MeshData& data) override;

private:
    Ref<::Text> target_;
};

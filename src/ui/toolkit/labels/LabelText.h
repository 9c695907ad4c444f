// Lets other templates set the text of a label in this one.
#pragma once
#include "UILabel.h"
#include "engine/assets/properties.h"

class LabelText : public Component, public IHasProperties {
public:
    void Members(MemberList& m) override { m("label", label_); }
    void Properties(PropertyList& p) override { p("Text", text_, Mark::SourceText); }
    void OnPropertiesSet() override { SetText(text_); }

    std::string Text() const { return label_ ? label_->Text() : std::string(); }
    void SetText(const std::string& text) {
        if (label_) label_->SetText(text);
    }

private:
    Ref<UILabel> label_;
    std::string text_;
};

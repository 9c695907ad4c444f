#include "UIInputField.h"

#include "foundation/text/utf8.h"

void UIInputField::Members(MemberList& m) {
    m("id", id_, "The key of the field's value");
    m("characterLimit", characterLimit);
    m("defaultValueColor", defaultValueColor_);
}

void UIInputField::Actions(ActionList& a) {
    a("OnSelected", [this] { Selected.Raise(*this); });
}

void UIInputField::OnCreated() {
    label_ = FindOrAddComponent<UILabel>(*this);
    defaultValue_ = label_->Text();
    color_ = label_->Color();
    Show(defaultValue_);
}

void UIInputField::Show(std::string text) {
    label_->SetColor(text == defaultValue_ && defaultValueColor_ ? *defaultValueColor_ : color_);
    label_->SetText(std::move(text));
}

void UIInputField::SetText(std::string_view text) {
    Show(std::string(characterLimit > 0 ? FirstLetters(text, characterLimit) : text));
}

void UIInputField::Select() {
    if (Text() == defaultValue_) Show("");
}

void UIInputField::Deselect() {
    if (Text().empty()) Show(defaultValue_);
}

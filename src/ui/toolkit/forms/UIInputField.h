// A label that the player can type into. The text that it has in its template is the hint. A button
// calls the action "OnSelected", and the form then opens the keyboard.
//
// In the template, the UILabel must come first. Otherwise, this component reads the hint before
// it's translated, and takes the translated hint for something that the player has typed.
#pragma once
#include "foundation/events/event.h"
#include "foundation/values/colour.h"
#include "ui/toolkit/elements/FindOrAddComponent.h"
#include "ui/toolkit/labels/UILabel.h"

class UIInputField : public Component, public ICheckedContent {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    std::string FindError() const override { return MissingComponentError<UILabel>(*this); }
    void OnCreated() override;

    const std::string& Id() const { return id_; }  // the key of its value
    const std::string& Text() const { return label_->Text(); }
    void SetText(std::string_view text);  // cut off at characterLimit
    const std::string& DefaultValue() const { return defaultValue_; }
    void SetDefaultValue(std::string value) { defaultValue_ = std::move(value); }
    UILabel& Label() const { return *label_; }
    bool IsEmpty() const { return Text().empty() || Text() == defaultValue_; }

    void Select();    // hides the hint
    void Deselect();  // shows it again if nothing was typed

    int characterLimit = -1;  // 0 or less: no limit
    Event<UIInputField&> Selected;

private:
    void Show(std::string text);

    std::string id_, defaultValue_;
    Ref<UILabel> label_;
    std::optional<Colour> defaultValueColor_;  // the hint's colour; if not set, the text's
    Colour color_;
};

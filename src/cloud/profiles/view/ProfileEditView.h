// Has a field for the name, and a grid of pictures. Players can confirm once they have chosen a
// picture, and a name of at least three letters. Chinese, Japanese and Korean letters count as two.
#pragma once
#include "AvatarSelectorWidget.h"
#include "ui/views/stack/GenericView.h"

class GenericInputField;
class GenericInputFieldsForm;
class GrayableButton;
class Text;

class ProfileEditView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnFirstRun() override;
    void OnUpdate() override;

    void SetAsEditOrCreate(bool isEdit) const;
    void SetTitleLabel(std::string title) const;
    void SetProfileNameInput(const std::string& profileName) const;
    void SuggestProfileName(const std::string& profileName) const;  // typing replaces it
    std::string GetTypedName() const;                               // empty if it isn't valid
    void ShowGrid() const { SetGridVisible(true); }
    void ShowMissingAvatars() const { SetGridVisible(false); }
    AvatarSelectorWidget& AddWidget();  // the next one in the grid

    Event<> ConfirmPressed, ClosePressed;

private:
    void SetGridVisible(bool on) const;

    Ref<Text> titleLabel_;
    Ref<GenericInputFieldsForm> input_;
    Ref<GenericInputField> name_;
    Ref<GrayableButton> confirmButton_;
    Ref<Node> avatarsGrid_, missingAvatarsPivot_;
    std::vector<Ref<AvatarSelectorWidget>> widgets_;
    Connection confirmed_;
};

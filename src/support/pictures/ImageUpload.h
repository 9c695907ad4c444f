// Lets the player choose a picture, look at it and send it to the support desk.
#pragma once
#include "ImageSelector.h"
#include "support/dialogs/ConversationsViewMediator.h"
#include "ui/toolkit/widgets/TextureQuads.h"
#include "ui/views/stack/IAwaitsAnswer.h"

namespace support {
struct IConversationRequests;
struct IImageUploader;
struct IUser;
struct IUserSupportViewControllerFactory;

class ImageUploadPreviewView : public UIView, public IAwaitsAnswer {
public:
    static constexpr auto name = "ImageUploadPreviewView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return !isWorking; }

    void Show() const;
    void SetImage(ChosenImage chosen);
    const ChosenImage& GetImage() const { return chosen_; }
    void ShowProgress() const;
    void HideProgress() const { loadingIndicator_->SetActive(false); }

    Event<> Select, Upload;
    bool isWorking = false;  // the player can only wait or close the view

private:
    Ref<UITextureQuad> imagePreview_;
    Ref<Node> imageIcon_, selectButton_, uploadButton_, loadingIndicator_;
    ChosenImage chosen_;
};

// Tells the player that the picture folder can't be read.
class RejectedPermissionRequestView : public UIView {
public:
    static constexpr auto name = "RejectedPermissionRequestView";
    void Actions(ActionList& a) override;
    Event<> GoToNativeSettingsClicked;
};

struct ImageUploadServices {
    ConversationsViewMediator& viewMediator;
    IUserSupportViewControllerFactory& screens;
    IImageSelector& imageSelector;
    IImageUploader& imageUploader;
    IConversationRequests& requests;
    const IUser& user;
};
// Closing the view stops everything that is under way.
Routine ShowImageUpload(ImageUploadServices services);
}  // namespace support

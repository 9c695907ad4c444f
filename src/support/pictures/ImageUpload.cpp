#include "ImageUpload.h"

#include "ImageUploader.h"
#include "engine/draw/texture.h"
#include "foundation/fibers/fiber.h"
#include "foundation/random/guid.h"
#include "support/talk/IConversationRequests.h"
#include "support/talk/IUserSupportViewControllerFactory.h"
#include "support/talk/User.h"

namespace support {
// ---------------------------------------------------------------- views
void ImageUploadPreviewView::Members(MemberList& m) {
    UIView::Members(m);
    m("imagePreview", imagePreview_);
    m("imageIcon", imageIcon_);
    m("selectButton", selectButton_);
    m("uploadButton", uploadButton_);
    m("loadingIndicator", loadingIndicator_);
}

void ImageUploadPreviewView::Actions(ActionList& a) {
    a("OnSelect", [this] { Select.Raise(); });
    a("OnUpload", [this] { Upload.Raise(); });
    UIView::Actions(a);
}

void ImageUploadPreviewView::Show() const {
    imageIcon_->SetActive(true);
    imagePreview_->Owner().SetActive(false);
    selectButton_->SetActive(true);
    uploadButton_->SetActive(false);
}

void ImageUploadPreviewView::SetImage(ChosenImage chosen) {
    chosen_ = std::move(chosen);
    imagePreview_->Owner().SetActive(true);
    imagePreview_->SetTexture(std::make_shared<const Texture>(*chosen_.image));
    imageIcon_->SetActive(false);
    selectButton_->SetActive(false);
    uploadButton_->SetActive(true);
    imagePreview_->CorrectAspect(AspectCorrection::Fit);
}

void ImageUploadPreviewView::ShowProgress() const {
    loadingIndicator_->SetActive(true);
    imagePreview_->Owner().SetActive(false);
    uploadButton_->SetActive(false);
}

void RejectedPermissionRequestView::Actions(ActionList& a) {
    a("GoToNativeSettings", [this] { GoToNativeSettingsClicked.Raise(); });
    UIView::Actions(a);
}

// ---------------------------------------------------------------- choosing
static Routine ExplainPermission(ImageUploadServices s) {
    const Ref<RejectedPermissionRequestView> view =
        s.viewMediator.Show<RejectedPermissionRequestView>();
    const Connection clicked = view->GoToNativeSettingsClicked.Connect(
        [&selector = s.imageSelector] { selector.OpenNativePermissions(); });
    co_yield ConversationsViewMediator::WaitUntilClosed(view);
}

// Asks for the player's name first, because support needs it.
static Routine Select(ImageUploadServices s, Ref<ImageUploadPreviewView> view) {
    view->isWorking = true;
    co_yield OnExit([view] {
        if (view) view->isWorking = false;
    });
    if (s.user.GetName().empty()) co_yield s.screens.ShowUserInformationInput();
    if (s.user.GetName().empty()) co_return;
    if (!s.imageSelector.HasLoadImagePermission()) {
        co_yield ExplainPermission(s);
        co_return;
    }
    const EnumeratorResult<ChosenImage> chosen;
    co_yield s.imageSelector.Select(chosen);
    if (chosen.value.image)
        view->SetImage(chosen);
    else if (!chosen.value.error.empty())
        co_yield s.screens.ShowAlert(chosen.value.error);
}

// ---------------------------------------------------------------- sending
static SubmitMessageData MakeImageMessage(const std::string& imageUrl, const std::string& imageName,
                                          const IUser& user) {
    return {
        .Name = user.GetName(),
        .Message = "This is a message containing an image link.",
        .Files = {
            {.Url = imageUrl, .FileType = "image/png", .FileName = imageName + "-" + NewGuid()}}};
}

static Routine Upload(ImageUploadServices s, Ref<ImageUploadPreviewView> view) {
    const ChosenImage image = view->GetImage();
    if (!image.image) co_return;
    view->isWorking = true;
    view->ShowProgress();
    const EnumeratorResult<UploadedImage> uploaded;
    co_yield s.imageUploader.Upload(image.image, uploaded);
    if (uploaded.value.url.empty()) {
        view->isWorking = false;
        view->HideProgress();
        view->SetImage(image);  // so that it can be sent again
        co_yield s.screens.ShowAlert(uploaded.value.error);
        co_return;
    }
    co_yield s.requests.SubmitMessage(MakeImageMessage(uploaded.value.url, image.name, s.user));
    view->HideProgress();
    view->Close(1);
}

Routine ShowImageUpload(ImageUploadServices services) {
    const Ref<ImageUploadPreviewView> view = services.viewMediator.Show<ImageUploadPreviewView>();
    view->HideProgress();
    view->Show();
    Fiber work;
    const auto start = [&work](Routine next) {
        if (work.IsTerminated()) work.Start(std::move(next));
    };
    const Connection selects =
        view->Select.Connect([&] { start(support::Select(services, view)); });
    const Connection uploads =
        view->Upload.Connect([&] { start(support::Upload(services, view)); });
    co_yield ConversationsViewMediator::WaitUntilClosed(view);
}
}  // namespace support

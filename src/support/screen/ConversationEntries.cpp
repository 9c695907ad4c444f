#include "ConversationEntries.h"

#include "cloud/prerequisites/IUrlCacher.h"
#include "engine/draw/texture.h"
#include "engine/input/input.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/date.h"
#include "ui/languages/PassedTime.h"
#include "ui/toolkit/widgets/UISprite.h"

#include <algorithm>

namespace support {
// ---------------------------------------------------------------- texts
void TextEntry::Members(MemberList& m) {
    m("messageLabel", messageLabel_);
    m("verticalMarginValue", verticalMarginValue_);
}

// The label grows downwards. Its height is only known once its geometry has been updated.
float TextEntry::SetText(std::string text, float width) const {
    UILabel& label = *messageLabel_;
    label.SetSize({width, label.Size().y});
    label.SetText(std::move(text));
    label.UpdateGeometry();
    return label.Size().y;
}

void TextEntry::SetHeight(float height) const {
    UIElement& element = *UIElementExtensions::GetElement(*this);
    element.SetSizeAndDoLayout({element.Size().x, height});
}

void GreetingMessageRenderer::GreetUser(const std::string& name, float renderWidth) const {
    constexpr std::string_view placeHolder = "[Username]";
    std::string text = messageLabel_->Text();
    for (std::size_t at = 0; (at = text.find(placeHolder, at)) != text.npos; at += name.size())
        text.replace(at, placeHolder.size(), name);
    SetHeight(SetText(std::move(text), renderWidth) + verticalMarginValue_);
}

static void ShowDate(UILabel& label, const Message& message) {
    DateTime date;
    const bool isKnown = FromText(message.CreatedAt, date);
    label.SetText(isKnown ? FormatPassedTime(date).value_or("") : "");
}

// ---------------------------------------------------------------- messages
void MessageRenderer::Members(MemberList& m) {
    TextEntry::Members(m);
    m("dateLabel", dateLabel_);
    m("translateButton", translateButton_);
    m("attachmentsRenderer", attachmentsRenderer_);
}

void MessageRenderer::Actions(ActionList& a) {
    a("OnClick", [this] { Clicked.Raise(message_); });
}

void MessageRenderer::Render(const Message& message, float renderWidth,
                             bool useAutoTranslatedField) {
    message_ = message;
    ShowDate(*dateLabel_, message);
    const float text = SetText(useAutoTranslatedField && message.IsFromSupport()
                                   ? message.GetTranslatedMessageBodyOrDefault()
                                   : message.Body,
                               renderWidth);
    SetHeight(text + dateLabel_->Size().y + verticalMarginValue_ +
              UpdateTranslateButton(useAutoTranslatedField));
    if (!attachmentsRenderer_) return;
    attachmentClicked_ =
        attachmentsRenderer_->AttachmentClicked.Connect([this] { AttachmentClicked.Raise(); });
    attachmentsRenderer_->Render(message.Attachments);
}

float MessageRenderer::UpdateTranslateButton(bool isOn) {
    if (!translateButton_) return 0;
    const bool isShown = message_.HasTranslatedMessageBody();
    translateButton_->Owner().SetActive(isShown);
    if (!isShown) return 0;
    translateButton_->SetIsOn(isOn);
    toggled_ = translateButton_->Toggled.Connect([this](bool wanted) { Toggled.Raise(wanted); });
    return UIElementExtensions::GetElementSize(*translateButton_).y;
}

void Toggle::Members(MemberList& m) {
    m("onImage", onImage_);
    m("offImage", offImage_);
}

void Toggle::Actions(ActionList& a) {
    a("Switch", [this] {
        if (input[PointerButton::Left].again) return;
        SetIsOn(!isOn_);
        Toggled.Raise(isOn_);
    });
}

void Toggle::SetIsOn(bool isOn) {
    isOn_ = isOn;
    onImage_->SetActive(isOn);
    offImage_->SetActive(!isOn);
}

void MessageAttachmentRenderer::Members(MemberList& m) {
    m("gift", gift_);
    m("checkmark", checkmark_);
}

void MessageAttachmentRenderer::Actions(ActionList& a) {
    a("Take", [this] {
        if (canBeClaimed_) AttachmentClicked.Raise();
    });
}

void MessageAttachmentRenderer::Render(const std::vector<Attachment>& attachments) {
    const bool isAnyClaimed =
        std::ranges::any_of(attachments, [](const Attachment& one) { return one.Claimed; });
    gift_->SetActive(!attachments.empty());
    checkmark_->SetActive(isAnyClaimed);
    canBeClaimed_ = !attachments.empty() && !isAnyClaimed;
    Owner().SetActive(!attachments.empty());
}

// ---------------------------------------------------------------- pictures
void ImageMessageRenderer::Members(MemberList& m) {
    m("imageQuad", imageQuad_);
    m("loadingIndicator", loadingIndicator_);
    m("dateLabel", dateLabel_);
}

void ImageMessageRenderer::Actions(ActionList& a) {
    a("ImageClicked", [this] { Selected.Raise(); });
}

void ImageMessageRenderer::Render(const Message& message, const FileAttachment& image,
                                  float renderWidth, std::shared_ptr<IUrlCacher> cacher,
                                  LoadedImages loaded) {
    renderWidth_ = renderWidth;
    isFromPlayer_ = message.IsFromPlayer();
    ShowDate(*dateLabel_, message);
    if (const auto known = loaded->find(image.Url); known != loaded->end())
        return ShowImage(known->second);
    loadingIndicator_->SetActive(true);
    if (imageQuad_) imageQuad_->Owner().SetActive(false);
    FiberCtrl::Pool().Run(Load(*this, image.Url, std::move(cacher), std::move(loaded)));
}

Routine ImageMessageRenderer::Load(Ref<ImageMessageRenderer> entry, std::string url,
                                   std::shared_ptr<IUrlCacher> cacher, LoadedImages loaded) {
    const EnumeratorResult<bool> success;
    co_yield cacher->Cache(url, success);
    if (!success) co_return;
    const auto image = (*loaded)[url] = cacher->LoadTextureFromCache(url);
    if (entry) entry->ShowImage(image);
}

// The player's pictures are on the right, those from support on the left.
void ImageMessageRenderer::ShowImage(std::shared_ptr<const Texture> image) const {
    loadingIndicator_->SetActive(false);
    if (!imageQuad_) return;
    imageQuad_->Owner().SetActive(true);
    imageQuad_->SetTexture(std::move(image));
    imageQuad_->CorrectAspect(AspectCorrection::Fit);
    UIElement& quad = *imageQuad_->Element();
    const float room = (renderWidth_ - quad.Size().x) / 2;
    quad.SetLocalPosition({(isFromPlayer_ ? room : -room) + MARGIN_WIDTH, quad.LocalPosition().y});
}

// ---------------------------------------------------------------- files and older saves
void FileMessageRenderer::Members(MemberList& m) {
    m("iconRenderer", iconRenderer_);
    m("nameLabel", nameLabel_);
}

void FileMessageRenderer::Actions(ActionList& a) {
    a("Clicked", [this] { Selected.Raise(); });
}

void FileMessageRenderer::Render(const FileAttachment& file) const {
    const std::string_view icon = GetIconForMimeType(file.FileType);
    if (!icon.empty()) iconRenderer_->SetSpriteName(std::string(icon));
    nameLabel_->SetText(file.FileName);
}

void BackupMessageRenderer::Members(MemberList& m) {
    m("pendingPivot", pendingPivot_);
    m("appliedPivot", appliedPivot_);
    m("dismissedPivot", dismissedPivot_);
    m("dateLabel", dateLabel_);
}

void BackupMessageRenderer::Actions(ActionList& a) {
    a("SelectedClicked", [this] { Selected.Raise(); });
}

void BackupMessageRenderer::Render(const Backup& backup) const {
    pendingPivot_->SetActive(backup.State == BackupState::PENDING);
    appliedPivot_->SetActive(backup.State == BackupState::APPLIED);
    dismissedPivot_->SetActive(backup.State == BackupState::DISMISSED);
    dateLabel_->SetText(GetPrettyFormattedDate(backup));
}
}  // namespace support

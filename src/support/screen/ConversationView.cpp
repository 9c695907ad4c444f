#include "ConversationView.h"

#include "cloud/prerequisites/IUrlCacher.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "support/pictures/PictureFiles.h"
#include "support/talk/User.h"
#include "ui/languages/L.h"

#include <algorithm>

namespace support {
void ConversationView::Members(MemberList& m) {
    UIView::Members(m);
    m("itemList", itemList_);
    m("messageRendererUser", messageRendererUser_);
    m("messageRendererSupport", messageRendererSupport_);
    m("messageRendererInitial", messageRendererInitial_);
    m("messageRendererSentResponse", messageRendererSentResponse_);
    m("messageRendererImage", messageRendererImage_);
    m("messageRendererFile", messageRendererFile_);
    m("messageRendererBackup", messageRendererBackup_);
    m("imageSelectorButton", imageSelectorButton_);
    m("loadingIndicator", loadingIndicator_);
    m("nothingWaits", noUnsentText_);
    m("letterWaits", unsentText_);
    m("beginningOfLetter", unsentTextPreview_);
    m("margin", margin_);
}

void ConversationView::Actions(ActionList& a) {
    a("OnReply", [this] { keyboard_->Show(user_->GetStoredMessage()); });
    a("SelectImage", [this] { ImageSelectorClicked.Raise(); });
    UIView::Actions(a);
}

void ConversationView::Init(IUser& user, IUrlCacherFactory& imageCachingFactory) {
    user_ = &user;
    urlCacher_ = imageCachingFactory.Create(pictureCacheName);
    keyboard_ = Owner().Find<KeyboardHandler>();
    ShowLoading(false);
    itemList_->AutoContentSizePadding.bottom = 36;  // gifts and shadows stick out of messages
    const auto keep = [this](const std::string& text) {
        user_->SetStoredMessage(text);
        ShowUnsentText();
    };
    keyboardConnections_.push_back(keyboard_->Input.Connect(keep));
    keyboardConnections_.push_back(keyboard_->Cancelled.Connect(keep));
    keyboardConnections_.push_back(keyboard_->Done.Connect([this](const std::string& text) {
        user_->SetStoredMessage(text);  // until it is being sent
        SubmitMessage.Raise(text);
    }));
    ShowUnsentText();
}

void ConversationView::ShowUnsentText() const {
    constexpr int letters = 26;
    std::string text(Trim(user_->GetStoredMessage()));
    std::ranges::replace(text, '\n', ' ');
    const std::string_view beginning = FirstLetters(text, letters);
    noUnsentText_->SetActive(text.empty());
    unsentText_->SetActive(!text.empty());
    unsentTextPreview_->SetText(std::string(beginning) + (beginning == text ? "" : "…"));
}

void ConversationView::RestoreUnsentText() const {
    if (keyboard_->IsShown()) keyboard_->Show(user_->GetStoredMessage());
}

void ConversationView::ShowLoadingIndicator() {
    ++requestsRunning_;
    ShowLoading(true);
}

void ConversationView::HideLoadingIndicator() {
    ShowUnsentText();
    if (--requestsRunning_ > 0) return;
    ShowLoading(false);
}

// A template may lack the button or the indicator.
void ConversationView::ShowLoading(bool isLoading) const {
    if (imageSelectorButton_) imageSelectorButton_->SetActive(!isLoading);
    if (loadingIndicator_) loadingIndicator_->SetActive(isLoading);
}

// ---------------------------------------------------------------- the list
// Keeps the scroll position if nothing is new.
void ConversationView::RenderMessages(const std::vector<Message>& messages) {
    if (messages_ == messages) return;
    messages_ = messages;
    Build();
}

void ConversationView::ScreenSizeChanged() {
    if (messages_) Build();
}

void ConversationView::OnTranslateToggled(bool isOn) {
    scrollPosition_ = itemList_->actualScrollOffset();
    user_->SetPrefersTranslation(isOn);
    Build();
}

void ConversationView::Build() {
    connections_.clear();
    itemList_->BeginAdding();
    Add<GreetingMessageRenderer>(messageRendererInitial_, [this](const auto& greeting) {
        const std::string name = user_->GetName();
        greeting.GreetUser(name.empty() ? L::Get("dear guest") : name, RenderWidth());
    });
    for (const Message& message : *messages_) AddMessage(message);
    if (!messages_->empty() && !messages_->back().IsFromSupport())
        Add<UIElement>(messageRendererSentResponse_, [](const auto&) {});
    itemList_->EndAdding();
    itemList_->SetScroll(scrollPosition_.value_or(itemList_->TotalContentSize()));
}

// Renders the entry first, because its height must be final when it is added to the list.
template <class Entry, class Render>
void ConversationView::Add(const TemplatePath& entry, Render render) {
    Node& node = *entry.Copy(Owner());
    render(*node.Find<Entry>());
    itemList_->AddToContent(*node.Find<UIElement>());
}

// Shows the player's pictures without a text. Attachments from support go below their message.
void ConversationView::AddMessage(const Message& message) {
    if (message.IsFromPlayer() && message.HasImages())
        return AddImage(message, message.FileAttachments.front());
    AddText(message);
    if (!message.IsFromSupport()) return;
    for (const FileAttachment& one : message.FileAttachments) {
        if (IsFile(one)) AddFile(one);
        if (IsImage(one)) AddImage(message, one);
    }
    if (message.Backup) AddBackup(*message.Backup);
}

void ConversationView::AddText(const Message& message) {
    Add<MessageRenderer>(
        message.IsFromSupport() ? messageRendererSupport_ : messageRendererUser_,
        [&](MessageRenderer& entry) {
            entry.Render(message, RenderWidth(), user_->PrefersTranslation());
            Connect(entry.Clicked,
                    [this](const Message& clicked) { MessageClicked.Raise(clicked); });
            Connect(entry.AttachmentClicked, [this] { AttachmentClicked.Raise(); });
            Connect(entry.Toggled, [this](bool isOn) { OnTranslateToggled(isOn); });
        });
}

void ConversationView::AddImage(const Message& message, const FileAttachment& image) {
    Add<ImageMessageRenderer>(messageRendererImage_, [&](ImageMessageRenderer& entry) {
        entry.Render(message, image, RenderWidth(), urlCacher_, loadedImages_);
        Connect(entry.Selected, [this, image] { OnImageSelected(image); });
    });
}

// Opens the cached copy, because the service only sends pictures to games, not to browsers. Checks
// the file name first, because its extension comes from outside.
void ConversationView::OnImageSelected(const FileAttachment& image) {
    const std::string file = urlCacher_->GetCachePath(image.Url);
    if (!IsPictureName(file)) return FileClicked.Raise(image);
    if (urlCacher_->IsCached(image.Url)) PictureClicked.Raise(file);
}

void ConversationView::AddFile(const FileAttachment& file) {
    Add<FileMessageRenderer>(messageRendererFile_, [&](FileMessageRenderer& entry) {
        entry.Render(file);
        Connect(entry.Selected, [this, file] { FileClicked.Raise(file); });
    });
}

void ConversationView::AddBackup(const Backup& backup) {
    Add<BackupMessageRenderer>(messageRendererBackup_, [&](BackupMessageRenderer& entry) {
        entry.Render(backup);
        Connect(entry.Selected, [this] { BackupClicked.Raise(); });
    });
}
}  // namespace support

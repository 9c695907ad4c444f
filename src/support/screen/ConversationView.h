// The conversation with customer support, in which the player can also answer.
#pragma once
#include "ConversationEntries.h"
#include "engine/node/template_path.h"
#include "ui/toolkit/forms/KeyboardHandler.h"
#include "ui/toolkit/lists/UIListPanels.h"
#include "ui/toolkit/views/UIView.h"
#include "ui/views/stack/IAwaitsAnswer.h"

struct IUrlCacherFactory;

namespace support {
struct IUser;

class ConversationView : public UIView, public IAwaitsAnswer {
public:
    static constexpr auto name = "ConversationView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    bool AwaitsAnswer() const override { return requestsRunning_ == 0; }

    static constexpr const char* pictureCacheName = "UserSupportUrlCaching";
    void Init(IUser& user, IUrlCacherFactory& imageCachingFactory);
    void RenderMessages(const std::vector<Message>& messages);
    void ShowLoadingIndicator();
    void HideLoadingIndicator();  // call this once for each ShowLoadingIndicator
    void HideKeyboard() const { keyboard_->Hide(); }
    // If the message field is open, shows the stored text in it, including text that couldn't be
    // sent.
    void RestoreUnsentText() const;

    Event<const std::string&> SubmitMessage;
    Event<> AttachmentClicked, ImageSelectorClicked, BackupClicked;
    Event<const FileAttachment&> FileClicked;
    Event<const std::string&> PictureClicked;  // its path on this machine
    Event<const Message&> MessageClicked;

protected:
    void ScreenSizeChanged() override;

private:
    void ShowUnsentText() const;
    void ShowLoading(bool isLoading) const;
    void Build();
    template <class Entry, class Render> void Add(const TemplatePath& entry, Render render);
    void AddMessage(const Message& message);
    void AddText(const Message& message);
    void AddImage(const Message& message, const FileAttachment& image);
    void OnImageSelected(const FileAttachment& image);
    void AddFile(const FileAttachment& file);
    void AddBackup(const Backup& backup);
    void OnTranslateToggled(bool isOn);
    float RenderWidth() const { return itemList_->Size().x - margin_; }
    template <class... Values, class Function>
    void Connect(Event<Values...>& event, Function function) {
        connections_.push_back(event.Connect(std::move(function)));
    }

    Ref<UIVerticalListVariableHeightItems> itemList_;
    TemplatePath messageRendererUser_, messageRendererSupport_, messageRendererInitial_,
        messageRendererSentResponse_, messageRendererImage_, messageRendererFile_,
        messageRendererBackup_;
    Ref<Node> imageSelectorButton_, loadingIndicator_;
    Ref<Node> noUnsentText_, unsentText_;  // one of them is shown
    Ref<UILabel> unsentTextPreview_;
    float margin_ = 40;  // entries are narrower than the list by this much

    Ref<KeyboardHandler> keyboard_;
    IUser* user_ = nullptr;
    std::shared_ptr<IUrlCacher> urlCacher_;
    LoadedImages loadedImages_ = std::make_shared<LoadedImages::element_type>();
    std::optional<std::vector<Message>> messages_;
    std::optional<Vector2> scrollPosition_;  // empty: at the newest message
    int requestsRunning_ = 0;
    std::vector<Connection> connections_, keyboardConnections_;
};
}  // namespace support

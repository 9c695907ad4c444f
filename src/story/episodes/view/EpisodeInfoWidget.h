// The card of an episode: text, a picture, and one button for what the player can do now.
#pragma once
#include "foundation/events/event.h"
#include "foundation/records/members.h"
#include "rewards/core/RewardPackage.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/stack/GenericView.h"

class DesaturatedImage;
class EpisodeProgressBar;
class Text;
class WidgetProgressBar;
struct Episode;
struct IEpisodesDownloader;

NAMED_ENUM(EpisodeVisualState, Locked, Return, Go, StartNewEpisode, Download, Downloading)

class EpisodeInfoWidget : public Component {
public:
    using VisualState = EpisodeVisualState;

    void Members(MemberList& m) override;
    // Templates call "InvokeButtonClicked" and "InvokeCloseButtonClicked".
    void Actions(ActionList& a) override;
    void OnUpdate() override;  // shows the progress of a download

    void Initialize(std::string episodeId, IEpisodesDownloader& episodesDownloader);
    void ShowTexts(const Episode& episode);  // and its picture
    void SetVisualState(VisualState state);
    VisualState State() const { return visualState_; }
    void ShowCloseButton(bool show);
    void SetCompleted(bool completed);
    // The letter that is shown once the episode is completed. If empty, there's a plain thank-you.
    void ShowNote(const std::string& text, const std::string& signOff);

    void SetProgressbar(bool show);
    void SetProgress(float progress);  // also shows the bar; 1: complete
    void SetProgressReward(std::shared_ptr<const RewardPackage> package);

    TextureWidget& CompletedSignature() const { return *completedSignature_; }

    Event<const std::string& /*episodeId*/> ButtonClicked;
    Event<const std::string& /*episodeId*/> RequestRefresh;  // its download has ended
    Event<> CloseButtonClicked;

private:
    void SetDesaturated(bool desaturated);

    Ref<Text> title_, subTitle_, description_;
    Ref<TextureWidget> background_;
    Ref<DesaturatedImage> backgroundImage_;
    Ref<Node> buttonReturn_, buttonGo_, buttonNew_, buttonLocked_, buttonDownload_;
    Ref<Node> downloadingRoot_, waitingForConnectionRoot_;
    Ref<WidgetProgressBar> downloadProgress_;
    Ref<Text> downloadingProgressText_;
    Ref<Node> closeButton_;
    Ref<EpisodeProgressBar> progressBar_;
    Ref<Node> defaultInfo_, completedInfo_;
    Ref<TextureWidget> completedSignature_;
    Ref<Text> completedDescription_, completedSignOff_;
    Ref<Node> thanks_;
    float desaturationLevel_ = 0.85f;

    IEpisodesDownloader* episodesDownloader_ = nullptr;
    std::string episodeId_;
    VisualState visualState_ = VisualState::Locked;
};

// A card as a view of its own, for the screen with all episodes.
class EpisodeInfoView : public GenericView {
public:
    void Members(MemberList& m) override { m("infoWidget", infoWidget_); }
    EpisodeInfoWidget& InfoWidget() const { return *infoWidget_; }

private:
    Ref<EpisodeInfoWidget> infoWidget_;
};

// Shows a card in one of its states, for the gallery.
class EpisodeCardSample : public Component {
public:
    void Members(MemberList& m) override { m("state", state_); }
    void OnCreated() override { Owner().FindBelow<EpisodeInfoWidget>()->SetVisualState(state_); }

private:
    EpisodeVisualState state_{};
};

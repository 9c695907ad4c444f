// Minimal templates for the cards of episodes, and downloads that the tests control.
#pragma once
#include "foundation/flows/flow_stack.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"
#include "story/episodes/NoDownloads.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/episodes/view/EpisodeInfoWidget.h"
#include "ui/views/canvas/canvas_views.h"

#include <set>

void RegisterEpisodesViewClasses();
void RegisterTextureClasses();

// Takes some frames to open and to close.
struct SlowCard : Component, IViewAnimation {
    Routine AnimateIn() override { return Move(); }
    Routine AnimateOut() override { return Move(); }
    static Routine Move() {
        co_yield NextStep;
        co_yield NextStep;
    }
};

struct EpisodeCardsTest : CanvasViewsTest, StoryPlayer, NoDownloads, ISwitchEpisodeFlowFactory {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterTextureClasses(), RegisterEpisodesViewClasses(),
                                        RegisterComponent<SlowCard>("SlowCard"), true);
        ASSERT_TRUE(registered);
    }
    explicit EpisodeCardsTest(std::vector<EpisodeText> story) : StoryPlayer(std::move(story)) {
        files["Card"] =
            "{ place: {}, EpisodeInfoView: { infoWidget: \".\" }, SlowCard: {}, TextureWidget: {}, "
            "DesaturatedImage: {}, EpisodeInfoWidget: { title: \"Words\", subTitle: \"Words\", "
            "description: \"Words\", background: \".\", backgroundImage: \".\", "
            "completedSignature: \".\", completedDescription: \"Words\", "
            "completedSignOff: \"Words\", thanks: \"A\", buttonReturn: \"A\", buttonGo: \"A\", "
            "buttonNew: \"A\", "
            "buttonLocked: \"A\", buttonDownload: \"A\", downloadingRoot: \"A\", "
            "waitingForConnectionRoot: \"A\", closeButton: \"A\", defaultInfo: \"A\", "
            "completedInfo: \"A\", progressBar: \"Progress\" }, children: { Words: { Text: {} }, "
            "A: {}, Progress: { EpisodeProgressBar: {} } } }";
    }

    void DownloadEpisodeAsPriority(const std::string& id, IDownloadEpisodesErrorHandler*) override {
        AddToLog("fetch" + id);
        fetched.insert(id);
    }
    bool IsDownloading(const std::string& id) override { return fetched.contains(id); }
    bool IsEpisodeCached(const std::string& id) override { return !away.contains(id); }

    struct Nowhere : IFlow {
        Routine Run() override { co_return; }
    };
    std::shared_ptr<IFlow> CreateFlow(std::string id) override {
        AddToLog("to" + id);
        return std::make_shared<Nowhere>();
    }

    void Frames(int count = 12) {
        while (count--) Frame();
    }
    template <class T> std::vector<T*> All() { return tree.Root().FindAllBelow<T>(Search::All); }

    std::set<std::string> away, fetched;
    FlowStack flows;
};

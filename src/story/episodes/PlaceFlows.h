// The four screens of an episode: home, and three that return there. Each can have a scene of its
// own.
#pragma once
#include "EpisodeFlowButton.h"
#include "foundation/flows/flow.h"
#include "story/customization/choosing/ICustomizableButtonVisibility.h"
#include "story/episodes/model/EpisodeFlowRecords.h"
#include "story/episodes/model/IEpisodeFlowFactory.h"
#include "ui/views/stack/GenericView.h"

struct IBackgroundCutsceneController;
struct ICharacterCustomizablesFinder;
struct IChooseCustomizationCameraAnimatorFactory;
struct IChooseCustomizationFlowFactory;
struct IHomeEpisodeFlowController;
struct ILumoraSceneActiveProvider;
struct ITransitionController;
struct IViewStack;

struct PlaceFlowServices {
    IBackgroundCutsceneController& backgroundCutsceneController;
    IHomeEpisodeFlowController& homeEpisodeFlowController;
    const ILumoraSceneActiveProvider& lumoraSceneActiveProvider;
    IViewStack& viewStack;
    ITransitionController& transitionController;
    IChooseCustomizationCameraAnimatorFactory& cameraAnimatorFactory;
    IChooseCustomizationFlowFactory& chooseCustomizationFlowFactory;
    const ICharacterCustomizablesFinder& characterCustomizablesFinder;
};

// Plays the scene behind the main screen. It has no view, and ends when the place is ready.
class HomeFlow final : public IFlow {
public:
    HomeFlow(const PlaceFlowServices& services, const HomeFlowData* data)
        : services_(services), data_(data) {}
    Routine Run() override;
    std::string GetCutsceneId() const;

private:
    const PlaceFlowServices& services_;
    const HomeFlowData* const data_;  // null if the episode has none; never destroyed
};

// Shows the place alone, so that players can look at it and change things.
class InteriorFlow final : public IFlow {
public:
    InteriorFlow(const PlaceFlowServices& services, const InteriorFlowData* data)
        : services_(services), cutsceneId_(data ? data->cutscene.guid : "") {}
    Routine Run() override;

private:
    const PlaceFlowServices& services_;
    const std::string cutsceneId_;
};

class InteriorView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("InvokeBackClicked", [this] { BackClicked.Raise(); });
    }
    Event<> BackClicked;
};

// For changing hair and clothes. It begins and ends behind a black screen.
class DressingFlow : public IFlow {
public:
    Routine Run() override;

protected:
    DressingFlow(const PlaceFlowServices& services, CustomizableType type,
                 const SingleSceneFlowData* data)
        : services_(services), type_(type), cutsceneId_(data ? data->cutscene.guid : "") {}

private:
    Routine RunChoice() const;

    const PlaceFlowServices& services_;
    const CustomizableType type_;
    const std::string cutsceneId_;
};

struct SalonFlow final : DressingFlow {
    SalonFlow(const PlaceFlowServices& services, const SalonFlowData* data)
        : DressingFlow(services, CustomizableType::Salon, data) {}
};

struct WardrobeFlow final : DressingFlow {
    WardrobeFlow(const PlaceFlowServices& services, const WardrobeFlowData* data)
        : DressingFlow(services, CustomizableType::Wardrobe, data) {}
};

// ---------------------------------------------------------------- factories
template <class Flow, class Data> class PlaceFlowFactory : public EpisodeFlowFactory<Data> {
public:
    PlaceFlowFactory(const PlaceFlowServices& services, const char* id)
        : services_(services), id_(id) {}
    std::string Id() const override { return id_; }

protected:
    std::shared_ptr<IFlow> CreateFrom(const Data* data) override {
        return std::make_shared<Flow>(services_, data);
    }

    const PlaceFlowServices& services_;

private:
    const char* const id_;
};

struct HomeFlowFactory final : PlaceFlowFactory<HomeFlow, HomeFlowData>, IHomeEpisodeFlowFactory {
    explicit HomeFlowFactory(const PlaceFlowServices& services)
        : PlaceFlowFactory(services, "Home") {}
};

struct InteriorFlowFactory final : PlaceFlowFactory<InteriorFlow, InteriorFlowData>,
                                   IEpisodeFlowButtonFactory {
    explicit InteriorFlowFactory(const PlaceFlowServices& services)
        : PlaceFlowFactory(services, "Interior") {}
    IEpisodeFlowButton* TryCreateButton(Node& parent) override;
    int ButtonPriority() const override { return 3; }
};

struct SalonFlowFactory final : PlaceFlowFactory<SalonFlow, SalonFlowData>,
                                IEpisodeFlowButtonFactory {
    explicit SalonFlowFactory(const PlaceFlowServices& services)
        : PlaceFlowFactory(services, "Salon") {}
    IEpisodeFlowButton* TryCreateButton(Node& parent) override;
    int ButtonPriority() const override { return 1; }
};

struct WardrobeFlowFactory final : PlaceFlowFactory<WardrobeFlow, WardrobeFlowData>,
                                   IEpisodeFlowButtonFactory {
    explicit WardrobeFlowFactory(const PlaceFlowServices& services)
        : PlaceFlowFactory(services, "Wardrobe") {}
    IEpisodeFlowButton* TryCreateButton(Node& parent) override;
    int ButtonPriority() const override { return 2; }
};

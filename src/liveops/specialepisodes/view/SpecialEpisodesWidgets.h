// Components that adapt other screens to special episodes.
#pragma once
#include "SpecialEpisodesAssets.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"

#include <vector>

// Shows either the special nodes or the normal ones.
class SpecialOrNormalWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

protected:
    void Show(bool isSpecial) const;

private:
    std::vector<Ref<Node>> special_, normal_;
};

// Shows the special nodes if the player is in a special episode.
class SpecialEpisodesEventsWidget : public SpecialOrNormalWidget {
public:
    void Members(MemberList& m) override;
    void Inject(ISpecialEpisodes& specialEpisodes);

private:
    bool reactsToChanges_ = true;
    Connection enteredSpecial_, leftSpecial_;
};

// For the screen that covers a change of episode. Shows the special nodes if one of the two
// episodes is special.
struct SpecialEpisodesSwitcherWidget : SpecialOrNormalWidget {
    void Inject(const ISpecialEpisodesSwitcher& switcher);
};

// Shows the special nodes if winning a level brings tickets. Checks that each time it's enabled.
class SpecialEpisodesCurrencyEventsWidget : public SpecialOrNormalWidget {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void Inject(const ISpecialEpisodesCurrencyGiver& currencyGiver);

private:
    void Update() const;

    bool needsLevelReward_ = false;
    const ISpecialEpisodesCurrencyGiver* currencyGiver_ = nullptr;
};

class SpecialEpisodesBackButtonWidget : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override;
    void Inject(ISpecialEpisodesSwitcher& switcher) { switcher_ = &switcher; }

private:
    ISpecialEpisodesSwitcher* switcher_ = nullptr;
};

// Adds one of the feature's assets to any template. Adds nothing if it isn't available when the
// component is created.
class SpecialEpisodesAssetInstantiator : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;
    void Inject(SpecialEpisodesClientAssets& assets);

private:
    SpecialEpisodesAssetId selectedAssetId_{};
    Ref<Node> parent_;  // if null, the component's own node
    Ref<Node> instance_;
};

// Small things in other screens that know of special episodes.
#pragma once
#include "SpecialEpisodesAssets.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/records/members.h"

#include <vector>

// Shows some nodes or others.
class SpecialOrNormalWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

protected:
    void Show(bool isSpecial) const;

private:
    std::vector<Ref<Node>> special_, normal_;
};

// As long as the player is in a special episode.
class SpecialEpisodesEventsWidget : public SpecialOrNormalWidget {
public:
    void Members(MemberList& m) override;
    void Inject(ISpecialEpisodes& specialEpisodes);

private:
    bool follows_ = true;
    Connection toSpecial_, toNormal_;
};

// On the way into one, or out of one: for the screen that covers it.
struct SpecialEpisodesSwitcherWidget : SpecialOrNormalWidget {
    void Inject(const ISpecialEpisodesSwitcher& switcher);
};

// Where a won level brings tickets. It looks each time it is switched on.
class SpecialEpisodesCurrencyEventsWidget : public SpecialOrNormalWidget {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void Inject(const ISpecialEpisodesCurrencyGiver& currencyGiver);

private:
    void Update() const;

    bool isPromise_ = false;
    const ISpecialEpisodesCurrencyGiver* currencyGiver_ = nullptr;
};

class SpecialEpisodesBackButtonWidget : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override;
    void Inject(ISpecialEpisodesSwitcher& switcher) { switcher_ = &switcher; }

private:
    ISpecialEpisodesSwitcher* switcher_ = nullptr;
};

// A piece of the feature's art, wherever a template wants it. Without art there is nothing.
class SpecialEpisodesAssetInstantiator : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;
    void Inject(SpecialEpisodesClientAssets& assets);

private:
    SpecialEpisodesAssetId selectedAssetId_{};
    Ref<Node> parent_;  // none: its own node
    Ref<Node> instance_;
};

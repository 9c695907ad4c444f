// The sound of something that lands. Put this component on the target, or on the flying icon
// itself. Landings in quick succession play one sound of the list after another: five coins sound
// like five coins.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "ui/sounds/SoundEffectAsset.h"

#include <map>

struct IManagedSoundEffectPlayer;

class LandingSound : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("sounds", sounds); }
    void Land() { Landed.Raise(); }

    std::vector<SoundEffect> sounds;  // for the first landing, the second …
    Event<> Landed;
};

// Call this when something lands on the node: plays the node's LandingSound and IImpactEffect.
void PlayLandingEffects(const Node& node);

class LandingSoundHandler : public ComponentLifecycleHandler<LandingSound> {
public:
    explicit LandingSoundHandler(IManagedSoundEffectPlayer& player)
        : ComponentLifecycleHandler(InitializationTiming::Creation), player_(player) {}

private:
    void InitializeComponent(LandingSound& sound) override;
    void TeardownComponent(LandingSound& sound) override { connections_.erase(&sound); }
    void Play(const LandingSound& sound);

    struct Series {
        std::size_t count = 0;
        double last = -1;  // time of the last landing
    };

    IManagedSoundEffectPlayer& player_;
    std::map<const LandingSound*, Connection> connections_;
    std::map<std::string, Series> series_;  // by the path of the first sound
};

// What is heard when something lands that has flown: beside its goal, or on itself. What lands soon
// after it sounds higher: five coins sound like five coins.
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

    std::vector<SoundEffect> sounds;  // of the first one, the second …
    Event<> Landed;
};

// What stands on a node where something lands answers it: its sound, and its IImpactEffect.
void AnswerLanding(const Node& node);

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
        double last = -1;  // when something landed
    };

    IManagedSoundEffectPlayer& player_;
    std::map<const LandingSound*, Connection> connections_;
    std::map<std::string, Series> series_;  // by the first of their sounds
};

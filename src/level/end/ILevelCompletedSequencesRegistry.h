// Features can show something after a win. Each adds its sequences in its Register.cpp:
//
//   AddWonLevelSequence<PieceProgressSequence, IPieceProgressionController>(c);
//
// A new sequence is created for each view, and its constructor gets the services listed after its
// name. Sequences with rewards become part of the first sequence; all others follow it. The order
// is in LevelCompletedSequences.cpp. A class that isn't listed there comes last, unless you say
// which one it follows:
//
//   AddWonLevelSequenceAfter<"LevelRewardsSequence", WeatherSequence, IWeather>(c);
#pragma once
#include "ILevelCompletedSequence.h"
#include "boot/di/Container.h"

#include <functional>

struct LevelCompletedEntry {
    std::string_view name, after;  // class names; `after` may be empty
    std::function<std::unique_ptr<ILevelCompletedSequence>()> create;
};

struct ILevelCompletedSequencesRegistry {
    virtual ~ILevelCompletedSequencesRegistry() = default;
    virtual void Register(LevelCompletedEntry entry) = 0;
};

template <InjectionLabel after, class Sequence, class... Needs>
struct WonLevelSequenceRegistration {
    explicit WonLevelSequenceRegistration(ILevelCompletedSequencesRegistry& registry,
                                          Needs&... needs) {
        registry.Register({TypeId::Of<Sequence>().Name(), after.text,
                           [&needs...] { return std::make_unique<Sequence>(needs...); }});
    }
};

template <InjectionLabel after, class Sequence, class... Needs>
void AddWonLevelSequenceAfter(Container& c) {
    c.AddClass<WonLevelSequenceRegistration<after, Sequence, Needs...>,
               ILevelCompletedSequencesRegistry, Needs...>(TypeId::Of<Sequence>().Name());
}

template <class Sequence, class... Needs> void AddWonLevelSequence(Container& c) {
    AddWonLevelSequenceAfter<"", Sequence, Needs...>(c);
}

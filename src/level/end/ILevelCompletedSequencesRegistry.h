// Features can show something after a win. Each adds its sequences in its Register.cpp:
//
//   AddToWonLevel<PieceProgressSequence, IPieceProgressionController>(c);
//
// A new sequence is created for each view, and its constructor gets the services listed after its
// name. Sequences with rewards become part of the first sequence; all others follow it. The order
// is in LevelCompletedSequences.cpp. A class that isn't listed there comes last, unless you say
// which one it follows:
//
//   AddToWonLevelAfter<"LevelRewardsSequence", WeatherSequence, IWeather>(c);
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

template <InjectionLabel after, class Sequence, class... Needs> struct AddedToWonLevel {
    explicit AddedToWonLevel(ILevelCompletedSequencesRegistry& registry, Needs&... needs) {
        registry.Register({TypeId::Of<Sequence>().Name(), after.text,
                           [&needs...] { return std::make_unique<Sequence>(needs...); }});
    }
};

template <InjectionLabel after, class Sequence, class... Needs>
void AddToWonLevelAfter(Container& c) {
    c.AddClass<AddedToWonLevel<after, Sequence, Needs...>, ILevelCompletedSequencesRegistry,
               Needs...>(TypeId::Of<Sequence>().Name());
}

template <class Sequence, class... Needs> void AddToWonLevel(Container& c) {
    AddToWonLevelAfter<"", Sequence, Needs...>(c);
}

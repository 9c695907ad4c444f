// The places of an episode.
#pragma once
#include "WeakObjectReference.h"
#include "foundation/records/members.h"

#include <memory>
#include <vector>

// What a place has beside its scene. Content may store kinds of it.
struct LocationData {
    virtual ~LocationData() = default;
    virtual void Members(MemberList&) {}
};

struct LocationCollection;

struct Location {
    std::string id;
    WeakObjectReference scene;
    std::unique_ptr<LocationData> locationData;
    const LocationCollection* collection = nullptr;  // its own episode's, set when that is loaded

    void Members(MemberList& m);

    // None if it is of another kind.
    template <class T> const T* GetData() const {
        return dynamic_cast<const T*>(locationData.get());
    }
};

struct LocationCollection {
    std::vector<Location> locations;

    void Members(MemberList& m);
    const Location* TryFindLocationFromId(std::string_view locationId) const;
    // Each once, in the order in which they are to be loaded.
    std::vector<std::string> UniqueScenes() const;
};

// Places that belong to no episode: scenes of all of them can go there.
struct SharedLocations {
    static constexpr const char* path = "SharedLocations";
    LocationCollection collection;

    void Members(MemberList& m) { m("locations", collection.locations); }
    void OnMembersRead();
    static const Location* TryFindLocationFromId(std::string_view locationId);
};

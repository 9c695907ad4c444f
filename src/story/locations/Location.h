// The places of an episode, and those that all episodes share.
#pragma once
#include "WeakObjectReference.h"
#include "foundation/records/members.h"

#include <memory>
#include <vector>

// Extra data of a place, besides its scene. Content can store registered subclasses.
struct LocationData {
    virtual ~LocationData() = default;
    virtual void Members(MemberList&) {}
};

struct LocationCollection;

struct Location {
    std::string id;
    WeakObjectReference scene;
    std::unique_ptr<LocationData> locationData;
    // The collection that contains this place. Set when the collection is loaded.
    const LocationCollection* collection = nullptr;

    void Members(MemberList& m);

    // Null if there is no data of this type.
    template <class T> const T* GetData() const {
        return dynamic_cast<const T*>(locationData.get());
    }
};

struct LocationCollection {
    std::vector<Location> locations;

    void Members(MemberList& m);
    const Location* TryFindLocationFromId(std::string_view locationId) const;
    // Without duplicates, in the order of the places.
    std::vector<std::string> UniqueScenes() const;
};

// Places that belong to no episode. The scenes of all episodes can go there.
struct SharedLocations {
    static constexpr const char* path = "SharedLocations";
    LocationCollection collection;

    void Members(MemberList& m) { m("locations", collection.locations); }
    void OnMembersRead();
    static const Location* TryFindLocationFromId(std::string_view locationId);
};

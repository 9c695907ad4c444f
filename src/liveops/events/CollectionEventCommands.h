// Commands for collection events.
#pragma once
#include <string>

class Commands;
class CollectionEvents;
class LumoraCollectionEventsListener;

class CollectionEventCommands {
public:
    CollectionEventCommands(Commands& commands, CollectionEvents& collectionEvents,
                            LumoraCollectionEventsListener& listener);

private:
    void Print() const;
    void Begin() const;
    void Count(int amount, const std::string& item) const;

    // All three are held by reference, so they must outlive this object. The const methods can
    // still change them, because constness doesn't reach through a reference.
    Commands& commands_;
    CollectionEvents& collectionEvents_;
    LumoraCollectionEventsListener& listener_;
};

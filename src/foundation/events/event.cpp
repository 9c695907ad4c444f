#include "event.h"

#include <algorithm>

void Listener::Leave() {
    if (!list) return delete this;
    ++list->changeCount;
    const auto place = std::ranges::find(list->all, this);
    if (list->calls) {  // it may be running, so delete it when the calls are over
        *place = nullptr;
        list->removedListeners.push_back(this);
        list->untidy = true;
    } else {
        list->all.erase(place);
        delete this;
    }
}

void Listener::List::Add(Listener* listener) {
    ++changeCount;
    listener->list = this;
    all.push_back(listener);
}

void Listener::List::OnOwnerDestroyed() {
    isOwnerDestroyed = untidy = true;
    if (!calls) Tidy();
}

void Listener::List::Tidy() {
    untidy = false;
    std::erase(all, nullptr);
    const auto gone = std::exchange(removedListeners, {});
    if (isOwnerDestroyed) {
        for (Listener* listener : all) listener->list = nullptr;
        delete this;
    }
    for (Listener* listener : gone) delete listener;  // may destroy anything, even this list
}

#include "event.h"

#include <algorithm>

void Listener::Leave() {
    if (list) {
        auto place = std::ranges::find(list->all, this);
        if (list->raising) {
            *place = nullptr;
            list->leaving.push_back(this);
            list->changed = true;
            return;  // it may be running: it goes when the raise ends
        }
        list->all.erase(place);
    }
    delete this;
}

void Listener::EndRaise(List* list) {
    list->changed = false;
    auto leaving = std::move(list->leaving);
    list->leaving.clear();
    std::erase(list->all, nullptr);
    if (list->eventGone) EndEvent(list);
    for (Listener* l : leaving) delete l;
}

void Listener::EndEvent(List* list) {
    list->changed = list->eventGone = true;
    if (list->raising) return;
    for (Listener* l : list->all)
        if (l) l->list = nullptr;
    delete list;
}

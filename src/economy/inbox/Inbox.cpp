#include "Inbox.h"

#include "foundation/collections/contains.h"

void Inbox::AddItems(const InboxItems& newInboxItems) {
    const std::size_t before = inboxItems_.size();
    for (const auto& item : newInboxItems)
        if (!Contains(inboxItems_, item)) inboxItems_.push_back(item);
    if (inboxItems_.size() > before) InboxUpdated.Raise();
}

void Inbox::Clear() {
    if (IsEmpty()) return;
    inboxItems_.clear();
    InboxUpdated.Raise();
}

void InboxItemSynchronizer::Synchronize() {
    inbox_.Clear();
    InboxItems all;
    for (const IInboxItemProvider* const provider : inboxItemProviders_)
        for (auto& item : provider->GetInboxItems()) all.push_back(std::move(item));
    inbox_.AddItems(all);
}

#pragma once
#include "IInbox.h"

class Inbox : public IInbox {
public:
    const InboxItems& GetAll() const override { return inboxItems_; }
    void AddItems(const InboxItems& newInboxItems);  // adds only those that aren't there yet
    void Clear();

private:
    InboxItems inboxItems_;
};

class InboxItemSynchronizer : public IInboxItemSynchronizer {
public:
    explicit InboxItemSynchronizer(Inbox& inbox) : inbox_(inbox) {}
    void Register(IInboxItemProvider& inboxItemProvider) override {
        inboxItemProviders_.push_back(&inboxItemProvider);
    }
    void Synchronize() override;

private:
    Inbox& inbox_;
    std::vector<IInboxItemProvider*> inboxItemProviders_;
};

struct InboxSystem {
    Inbox inbox;
    InboxItemSynchronizer inboxItemSynchronizer{inbox};
};

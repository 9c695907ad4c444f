#pragma once
#include "IUnlimitedItems.h"
#include "IUnlimitedItemsService.h"

class UnlimitedItems : public IUnlimitedItems {
public:
    explicit UnlimitedItems(IUnlimitedItemsService& service)
        : service_(service),
          added_(service.UnlimitedItemAdded.Connect(
              [this](const std::string& item) { UnlimitedItemActivated.Raise(item); })),
          expired_(service.UnlimitedItemExpired.Connect(
              [this](const std::string& item) { TimeExpired.Raise(item); })) {}

    bool HasUnlimitedTime(const std::string& item) const override { return service_.Exists(item); }
    int GetTimeLeftInSeconds(const std::string& item) const override {
        return int(service_.GetTimeLeft(item).Seconds());
    }

private:
    const IUnlimitedItemsService& service_;
    Connection added_, expired_;
};

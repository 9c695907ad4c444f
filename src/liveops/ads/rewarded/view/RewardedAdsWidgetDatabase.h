// The templates of the buttons that RewardedAdsViewController adds to views. Each place gets the
// first one that supports it.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/records/members.h"

#include <vector>

struct IRewardedAdsWidget;

struct RewardedAdsWidgetDatabase {
    static constexpr auto path = "RewardedAds/RewardedAdsWidgetDatabase";
    std::vector<TemplatePath> widgetTemplates;

    void Members(MemberList& m) { m("widgetTemplates", widgetTemplates); }

    // Only uses widgets that have the type T. Returns null if there is none for this place.
    template <class T> static T* TryCreateInstance(std::string_view context) {
        return static_cast<T*>(Create(context, [](IRewardedAdsWidget& widget) -> void* {
            return dynamic_cast<T*>(&widget);
        }));
    }

private:
    static void* Create(std::string_view context, void* (*cast)(IRewardedAdsWidget&));
};

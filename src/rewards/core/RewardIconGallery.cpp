#include "RewardIconGallery.h"

#include "economy/grants/IGameItemInfoProvider.h"
#include "economy/items/UnlimitedItemsProvider.h"

void RewardIconGallery::Members(MemberList& m) {
    m("icons", icons);
    m("context", context);
    m("amount", amount);
    m("seconds", seconds);
}

void RewardIconGalleryHandler::InitializeComponent(RewardIconGallery& gallery) {
    for (const IGameItemInfoProvider* const provider : items_.Providers())
        for (const GameItemInfo& info : provider->GetItemInfos()) {
            const GameItemId id{provider->DomainId(), info.item};
            const bool isTime = UnlimitedItemsProvider::IsUnlimitedType(id);
            if (auto icon = iconFactory_.TryCreateIcon(
                    gallery.context, {id, isTime ? gallery.seconds : gallery.amount}))
                gallery.icons->Add(std::move(icon));
        }
}

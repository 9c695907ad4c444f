/*
 * Checks gifts against the shipped list of attachments, so that only known items in permitted
 * amounts are accepted. One wrong gift fails the whole line, with a message that says why.
 */
#include "Catalogue.h"

#include "ShippedRecord.h"
#include "foundation/text/format.h"

#include <algorithm>

// Read on the first call and kept until the program ends, so iterators into the list stay valid.
const std::vector<AttachmentData>& Catalogue::All() {
    static const auto all = ReadShippedRecord<AttachmentCatalogue>();
    return all.gifts;
}

static std::string FindGiftProblem(const GameItemAmount& gift) {
    const std::string name = ToText(gift.id);
    const auto known = std::ranges::find(Catalogue::All(), name, &AttachmentData::gameEnum);
    if (known == Catalogue::All().end()) return Format("The catalogue has no \"{0}\"", name);
    // Comes before the range check, which would otherwise answer "must be from 1 to 1" for such an
    // item.
    if (gift.amount > 1 && known->maxAmount == 1)
        return Format("Only one \"{0}\" can be sent", name);
    if (gift.amount < 1 || gift.amount > known->maxAmount)
        return Format("The amount of \"{1}\" must be from 1 to {0}", known->maxAmount, name);
    return "";
}

ParsedItems Catalogue::ReadGifts(std::string_view line) {
    ParsedItems gifts = ReadItems(line);
    if (!gifts) return gifts;
    if (gifts->empty())
        return std::unexpected("Name at least one gift, such as Inventory.Coin 100");
    for (const GameItemAmount& gift : *gifts)
        if (std::string why = FindGiftProblem(gift); !why.empty())
            return std::unexpected(std::move(why));
    return gifts;
}

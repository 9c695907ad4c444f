/*
 * Lists the fields of the two records for serialization, and turns an external value of any kind
 * into text.
 */
#include "ExternalValue.h"

#include "foundation/records/json_serializer.h"

void AdRevenueDTO::Members(MemberList& m) {
    m("AdPlatform", AdPlatform);
    m("CurrencyCode", CurrencyCode);
    m("Revenue", Revenue);
    m("AdUnitId", AdUnitId);
    m("AdUnitName", AdUnitName);
    m("ImpressionId", ImpressionId);
    m("NetworkName", NetworkName);
    m("AdPlacementName", AdPlacementName);
    m("AdType", AdType);
}

void InAppPurchaseDTO::Members(MemberList& m) {
    m("Identifier", Identifier);
    m("Title", Title);
    m("CurrencyCode", CurrencyCode);
    m("LocalPrice", LocalPrice);
    m("TransactionId", TransactionId);
    m("TransactionReceipt", TransactionReceipt);
    m("TransactionSignature", TransactionSignature);
}

namespace {
struct ExternalText {
    std::string operator()(std::monostate) const { return {}; }
    std::string operator()(int number) const { return std::to_string(number); }
    std::string operator()(const std::string& text) const { return text; }
    // Takes every type that has no exact overload above, so a new record in the variant needs only
    // a Members function. A double would land here as well, because the template fits it better
    // than a conversion to int.
    std::string operator()(const auto& record) const { return JsonSerializer::Encode(record); }
};
}  // namespace

std::string ToText(const ExternalValue& value) { return std::visit(ExternalText(), value.value); }

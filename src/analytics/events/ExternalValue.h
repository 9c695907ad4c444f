// What services outside of the house hear with a milestone. They know records by their type.
#pragma once
#include <string>
#include <variant>

class MemberList;

// What a shown advertisement has earned.
struct AdRevenueDTO {
    std::string AdPlatform, CurrencyCode;
    double Revenue = 0;
    std::string AdUnitId, AdUnitName, ImpressionId, NetworkName, AdPlacementName, AdType;

    void Members(MemberList& m);
};

// What was bought in the store, with the proof of it.
struct InAppPurchaseDTO {
    std::string Identifier, Title, CurrencyCode;
    double LocalPrice = 0;
    std::string TransactionId, TransactionReceipt, TransactionSignature;

    void Members(MemberList& m);
};

struct ExternalValue {
    std::variant<std::monostate, int, std::string, AdRevenueDTO, InAppPurchaseDTO> value;
};

std::string ToText(const ExternalValue& value);  // records as JSON; empty when unset

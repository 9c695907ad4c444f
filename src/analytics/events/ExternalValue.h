// The value that is sent to outside services with a milestone.
#pragma once
#include <string>
#include <variant>

class MemberList;

// The revenue from an ad that was shown.
struct AdRevenueDTO {
    std::string AdPlatform, CurrencyCode;
    double Revenue = 0;
    std::string AdUnitId, AdUnitName, ImpressionId, NetworkName, AdPlacementName, AdType;

    void Members(MemberList& m);
};

// A purchase in the store, with its receipt.
struct InAppPurchaseDTO {
    std::string Identifier, Title, CurrencyCode;
    double LocalPrice = 0;
    std::string TransactionId, TransactionReceipt, TransactionSignature;

    void Members(MemberList& m);
};

struct ExternalValue {
    std::variant<std::monostate, int, std::string, AdRevenueDTO, InAppPurchaseDTO> value;
};

std::string ToText(const ExternalValue& value);  // records as JSON; empty if unset

#include "TransactionData.h"

#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdio>

namespace {
Json ReadReceipt(std::string_view text) {
    return JsonSerializer::Decode<Json>(text).value_or(Json());
}

std::string TextIn(const Json& table, std::string_view name) {
    const Json* const value = table.Find(name);
    return value ? value->AsText() : std::string();
}

struct AmazonReceipt {
    struct UserData {
        std::string userId;
        void Members(MemberList& m) { m("userId", userId); }
    } userData;
    struct Receipt {
        std::string receiptId, sku, productType;
        std::int64_t purchaseDate = 0;
        void Members(MemberList& m) {
            m("receiptId", receiptId);
            m("sku", sku);
            m("productType", productType);
            m("purchaseDate", purchaseDate);
        }
    } receipt;

    void Members(MemberList& m) {
        m("userData", userData);
        m("receipt", receipt);
    }
};

template <std::size_t size>
int IndexIn(const std::array<std::string_view, size>& names, std::string_view name) {
    return int(std::ranges::find(names, name) - names.begin());
}

// Converts "Wed Dec 23 18:35:16 GMT+00:00 2026" to seconds since the start of 1970, and anything
// else to 0.
std::int64_t ConvertToUnixTimestamp(const std::string& date) {
    using namespace std::chrono;
    static constexpr std::array<std::string_view, 7> weekdays = {"Sun", "Mon", "Tue", "Wed",
                                                                 "Thu", "Fri", "Sat"};
    static constexpr std::array<std::string_view, 12> months = {
        "Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    char weekdayName[4] = {}, monthName[4] = {}, sign = 0;
    int d = 0, h = 0, m = 0, s = 0, zoneHours = 0, zoneMinutes = 0, y = 0, end = 0;
    std::sscanf(date.c_str(), "%3s %3s %2d %2d:%2d:%2d GMT%c%2d:%2d %4d%n", weekdayName, monthName,
                &d, &h, &m, &s, &sign, &zoneHours, &zoneMinutes, &y, &end);
    const int monthNumber = IndexIn(months, monthName) + 1;
    const year_month_day day{year(y), month(unsigned(monthNumber)), std::chrono::day(unsigned(d))};
    if (std::size_t(end) != date.size() || date.empty() || !day.ok() || h > 23 || m > 59 || s > 59)
        return 0;
    if (int(weekday(sys_days(day)).c_encoding()) != IndexIn(weekdays, weekdayName)) return 0;
    if (sign != '+' && sign != '-') return 0;
    const auto zone = hours(zoneHours) + minutes(zoneMinutes);
    const auto local = sys_days(day) + hours(h) + minutes(m) + seconds(s);
    return (local - (sign == '+' ? zone : -zone)).time_since_epoch() / seconds(1);
}
}  // namespace

TransactionData TransactionData::GooglePlay(std::string productId, std::string_view receipt) {
    const Json payload = ReadReceipt(TextIn(ReadReceipt(receipt), "Payload"));
    const std::string text = TextIn(payload, "json");
    const Json purchase = ReadReceipt(text);
    return {.ProductId = std::move(productId),
            .Id = TextIn(purchase, "purchaseToken"),
            .Receipt = text,
            .Signature = TextIn(payload, "signature"),
            .OrderId = TextIn(purchase, "orderId"),
            .Info = text,
            .SessionId = TextIn(purchase, "obfuscatedAccountId")};
}

TransactionData TransactionData::FromAmazon(std::string productId, std::string transactionId,
                                            std::string_view receipt) {
    const Json payload = ReadReceipt(TextIn(ReadReceipt(receipt), "Payload"));
    const auto part = [&](std::string_view name) {
        const Json* const table = payload.Find(name);
        return table ? *table : Json();
    };
    const Json product = part("productJson"), details = part("receiptJson");
    const AmazonReceipt written{
        {TextIn(payload, "userId")},
        {TextIn(payload, "receiptId"), TextIn(product, "sku"), TextIn(product, "productType"),
         ConvertToUnixTimestamp(TextIn(details, "purchaseDate"))}};
    return {.ProductId = std::move(productId),
            .Id = std::move(transactionId),
            .Receipt = JsonSerializer::Encode(written)};
}

TransactionData TransactionData::IOS(std::string productId, std::string transactionId,
                                     std::string_view receipt) {
    return {.ProductId = std::move(productId),
            .Id = std::move(transactionId),
            .Receipt = TextIn(ReadReceipt(receipt), "Payload"),
            .Info = std::string(receipt)};
}

std::string ToText(const TransactionData& transaction) {
    return Format("ProductId: {0}, Id: {1}, OrderId: {2}", transaction.ProductId, transaction.Id,
                  transaction.OrderId);
}

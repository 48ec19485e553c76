#pragma once
#include "app/api/records/Resources.h"
#include "core/utility/Decimal.h"
#include "engine/base/Json.h"

namespace pyxa {

// A place in the store where a package is for sale.
struct StorePackage {
    std::string Type;
    std::string Data;  // the package's KeyName
    std::string Banner;

    bool isMostPopular() const { return Banner == "MOST POPULAR"; }
    bool isBestDeal() const { return Banner == "BEST DEAL"; }

    void members(engine::Members& m) { m("Type", Type)("Data", Data)("Banner", Banner); }
};

struct StoreTab {
    std::int32_t TabIndex = 0;
    std::string KeyName;
    std::string Title;
    std::string Banner;
    std::vector<StorePackage> Items;
    bool Hidden = false;
    bool AscendingOrder = false;

    std::vector<StorePackage> storeItems() const;  // in the order in which they are shown

    void members(engine::Members& m) {
        m("TabIndex", TabIndex)("KeyName", KeyName)("Title", Title)("Banner", Banner)("Items", Items)("Hidden", Hidden);
        m("AscendingOrder", AscendingOrder);
    }
};

struct DialogPanelData {
    std::string Type;  // "ShowDialog", "OpenGame", "DisplaySale" or "TriggerSpecial"
    std::string AssetPath;
    std::string AssetData;  // JSON
    engine::JsonText CustomData;

    void members(engine::Members& m) {
        m("Type", Type)("AssetPath", AssetPath)("AssetData", AssetData)("CustomData", CustomData);
    }
};

struct StoreResponseData {
    std::string DefaultTab;
    std::string KeyName;
    bool ShowSaleBanner = false;
    std::vector<StoreTab> Tabs;
    std::vector<DialogPanelData> AdPanels;
    std::vector<std::string> Segments;
    std::string MonetizationSegment;
    std::string Background;
    std::string BackgroundURL;  // found by the game from Background

    bool isValid() const { return !Tabs.empty(); }
    std::vector<StoreTab> visibleStoreTabs() const;
    std::string firstTab() const;  // the one that opens: the default one, unless it is hidden
    bool isPackageMostPopular(std::string_view packageId) const;
    bool isPackageBestDeal(std::string_view packageId) const;

    void members(engine::Members& m) {
        m("DefaultTab", DefaultTab)("KeyName", KeyName)("ShowSaleBanner", ShowSaleBanner)("Tabs", Tabs);
        m("AdPanels", AdPanels)("Segments", Segments)("MonetizationSegment", MonetizationSegment);
        m("Background", Background)("BackgroundURL", BackgroundURL);
    }
};
using StoreResponse = Response<StoreResponseData>;

// A wheel that multiplies the credits of a purchase.
struct Slice {
    float Value = 0;
    std::int32_t Weight = 0;

    void members(engine::Members& m) { m("Value", Value)("Weight", Weight); }
};

struct MultiplierWheel {
    std::string DocType;
    std::string KeyName;
    std::vector<Slice> Slices;
    std::string DisplayFormat;

    void members(engine::Members& m) {
        m("DocType", DocType)("KeyName", KeyName)("Slices", Slices)("DisplayFormat", DisplayFormat);
    }
};

// What can be bought for money. A sale and the player's VIP tier add credits to what it holds; game and
// server must come to the same sums.
struct IAPPackage {
    std::string KeyName;
    std::int32_t Cost = 0;  // US cents
    std::vector<Resource> Resources;
    std::string MultiplierWheelKey;
    std::optional<struct MultiplierWheel> MultiplierWheel;
    std::string Package;  // the product's id in the phone's store
    float SaleMultiplier = 1;
    std::string LocalizedTitle;  // these come from the phone's store
    std::string LocalizedDescription;
    std::string ISOCurrencyCode;

    float CurrentVIPMultiplier = 1;  // never sent

    using Award = engine::OrderedMap<std::string, std::int64_t>;  // amounts by resource key
    Award getBaseAward() const { return toResourcesMap(Resources); }
    Award getTotalAward() const;
    Award getSaleAward() const;  // the part of the total that the sale adds
    Award getVIPAward() const;   // and what the tier adds

    void members(engine::Members& m) {
        m("KeyName", KeyName)("Cost", Cost)("Resources", Resources)("MultiplierWheelKey", MultiplierWheelKey);
        m("MultiplierWheel", MultiplierWheel)("Package", Package)("SaleMultiplier", SaleMultiplier);
        m("LocalizedTitle", LocalizedTitle)("LocalizedDescription", LocalizedDescription);
        m("ISOCurrencyCode", ISOCurrencyCode);
    }
};

inline std::int64_t amountOf(const IAPPackage::Award& award, std::string_view key) {
    const std::int64_t* amount = award.find(key);
    return amount ? *amount : 0;
}

struct IAPResponseData {
    std::vector<IAPPackage> Packages;

    void members(engine::Members& m) { m("Packages", Packages); }
};
using IAPResponse = Response<IAPResponseData>;

// Proves to the server that a purchase was paid.
struct TransactionValidationRequestData {
    std::string StoreKey;  // "google", "amazon", "fb"
    std::string ReceiptData;
    std::string PurchasableKey;
    std::string TransactionID;
    std::string IAPUserID;

    void members(engine::Members& m) {
        m("StoreKey", StoreKey)("ReceiptData", ReceiptData)("PurchasableKey", PurchasableKey);
        m("TransactionID", TransactionID)("IAPUserID", IAPUserID);
    }
};

struct WheelResults {
    std::int32_t SliceIndex = 0;
    float Value = 0;

    void members(engine::Members& m) { m("SliceIndex", SliceIndex)("Value", Value); }
};

struct TransactionValidationResponseData {
    std::vector<Resource> Resources;       // the player's totals
    std::vector<Resource> DeltaResources;  // what this purchase has brought and cost
    std::optional<WheelResults> MultiplierWheelResults;

    void members(engine::Members& m) {
        m("Resources", Resources)("DeltaResources", DeltaResources)("MultiplierWheelResults", MultiplierWheelResults);
    }
};
using TransactionValidationResponse = Response<TransactionValidationResponseData>;

// A purchase begins with an order. It is good for one package, one player, one day and one use.
struct OrderInitRequest {
    std::string PurchasableKey;

    void members(engine::Members& m) { m("PurchasableKey", PurchasableKey); }
};

struct OrderInitResponseData {
    std::string OrderID;
    std::string Product;

    void members(engine::Members& m) { m("OrderID", OrderID)("Product", Product); }
};
using OrderInitResponse = Response<OrderInitResponseData>;
using OrderCancelResponse = BaseResponseData;

namespace calls {
inline constexpr ServerCall<StoreResponse> getStore{"getStore"};
inline constexpr ServerCall<IAPResponse> getIAPPackages{"getIAPPackages"};
inline constexpr ServerCall<TransactionValidationResponse, TransactionValidationRequestData> postTransactionValidation{
    "postTransactionValidation", "POST"};
inline constexpr ServerCall<OrderInitResponse, OrderInitRequest> orderInit{"OrderInit", "POST"};
inline constexpr ServerCall<OrderCancelResponse> orderCancel{"OrderCancel", "DELETE", {"OrderID"}};
}  // namespace calls

}  // namespace pyxa

/*
 * Tests the injector and its context with a shop and a price list that need each other. Each test
 * has its own context, binds what it needs, injects by hand and then reads the points. The cases
 * cover inherited needs, matching arguments by exact type, and the messages for missing and
 * doubled bindings.
 */
#include <gmock/gmock.h>

#include "core/injection/Injector.h"

namespace pyxa {

class IPrices;  // declared only: enough to need one

namespace {

using testing::ThrowsMessage;

struct Shop : Injectable {
    Inject<IPrices> prices{this};
    Argument<int> discount{this, InjectionObligationType::Optional};
    bool isOpen = false;

protected:
    // Becomes true only if prices was filled before this call, which is how the tests see the
    // order.
    void construct() override { isOpen = prices.get(); }
};

// Its own need joins the same list behind the two inherited from Shop, so one inject call fills
// them all.
struct Kiosk : Shop {
    Inject<Shop> supplier{this, InjectionObligationType::Optional};
};

}  // namespace

class IPrices {
public:
    virtual ~IPrices() = default;
    virtual int of(int coins) const = 0;
};

namespace {

struct Rounded {
    virtual ~Rounded() = default;
    int step = 5;
};

// Rounded comes first so that the IPrices part need not begin where the object does. A pointer
// stored without conversion to the alias would then call the wrong function.
struct Prices : Rounded, IPrices, Injectable {
    Inject<Shop> shop{this};  // two that need each other
    int of(int coins) const override { return coins / 100 * step; }
};

struct Injection : testing::Test {
    InjectionContext context;
    Injector injector{context};
};

TEST_F(Injection, FillsWhatAClassAndItsBasesNeed) {
    auto& prices = context.bind<Prices>().to<IPrices>().getInstance();
    auto& shop = context.bindNewToSelf<Shop>();
    // Both have to be bound before either is injected, because each looks up the other.
    injector.inject(prices);
    injector.inject(shop);
    EXPECT_EQ(prices.shop.get(), &shop);
    // 300 / 100 * 5 = 15, where the 5 is read from the Rounded part.
    EXPECT_EQ(shop.prices->of(300), 15);
    EXPECT_TRUE(shop.isOpen);

    // An object needn't be bound itself to be injected.
    Kiosk kiosk;
    injector.inject(kiosk);
    EXPECT_EQ(kiosk.prices.get(), &prices);
    EXPECT_EQ(kiosk.supplier.get(), &shop);
}

TEST_F(Injection, AnArgumentFitsOnlyItsExactClass) {
    context.bind<Prices>().to<IPrices>();
    Shop shop;
    const int discount = 20;
    const long other = 30;
    // The long comes first and has to be passed over: a value that could be converted to int is
    // still no match.
    const BoxedValue arguments[] = {BoxedValue::of(other), BoxedValue::of(discount)};
    injector.inject(shop, arguments);
    EXPECT_EQ(*shop.discount, 20);
    injector.clearArguments(shop);
    // Clearing stores a default int, hence 0.
    EXPECT_EQ(*shop.discount, 0);
}

TEST_F(Injection, SaysWhatIsMissingOrThereTwice) {
    Shop shop;
    EXPECT_THAT(
        [&] { injector.inject(shop); },
        ThrowsMessage<std::runtime_error>("Could not resolve value for type: pyxa.IPrices instance.type = Shop"));
    // The exception left inject before construct was reached.
    EXPECT_FALSE(shop.isOpen);

    context.bind<Prices>().to<IPrices>();
    EXPECT_EQ(context.resolve<Prices>(), nullptr);  // answers only to its alias
    EXPECT_THAT([&] { context.bind<Prices>().to<IPrices>(); },
                ThrowsMessage<std::runtime_error>("Trying to register alias pyxa.IPrices for binding of type "
                                                  "pyxa.(anonymous namespace).Prices when it's already registered for "
                                                  "pyxa.(anonymous namespace).Prices"));
}

}  // namespace
}  // namespace pyxa

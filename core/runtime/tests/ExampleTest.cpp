// How a feature of the game is written, from its service to the command that uses it: a gift that gives coins once.

#include <gmock/gmock.h>

#include "core/operations/Operation.h"
#include "core/runtime/Runtime.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

// What other parts of the game know of the service.
class IGifts {
public:
    virtual ~IGifts() = default;
    virtual std::shared_ptr<Operation<std::int64_t>> open() = 0;
};

// A signal, for everyone who wants to know.
struct GiftOpenedArgs {
    std::int64_t Coins = 0;
};
struct GiftOpenedSignal : Signal<GiftOpenedArgs> {};

// The service. It answers with an operation, because the gift takes a while to open.
class Gifts : public Service, public IGifts {
public:
    std::shared_ptr<Operation<std::int64_t>> open() override {
        if (_isOpen) co_return Failure{"The gift is open already"};
        _isOpen = true;
        co_await seconds(0.5);
        _opened->dispatch({.Coins = 500});
        co_return 500;
    }

private:
    Inject<GiftOpenedSignal> _opened{this};
    bool _isOpen = false;
};

// A model: it keeps what the player has.
struct Wallet {
    std::int64_t Coins = 0;
};

// A command that the signal starts.
class AddCoinsCmd : public Command {
    Inject<Wallet> _wallet{this};
    Argument<GiftOpenedArgs> _gift{this};

    void startExecution() override { _wallet->Coins += _gift->Coins; }
};

// A command whose routine waits for the service.
class OpenGiftCmd : public RetainedCommand {
    Inject<IGifts> _gifts{this};

    Routine exec_co() override {
        auto gift = _gifts->open();
        co_await gift;
        if (gift->isError()) setErrorStatus(CmdErrorCodes::HTTP_ERROR, gift->error());
    }
};

TEST(Example, AGiftGivesItsCoinsOnce) {
    // The start of a run: bind everything, then give each what it needs, then start the services.
    InjectionContext context;
    World world;
    Runtime& runtime = world.addRoot("AppRoot").add<Runtime>(context);
    context.bindNewToSelf<GiftOpenedSignal>();
    Wallet& wallet = context.bindNewToSelf<Wallet>();
    Gifts& gifts = runtime.object().add<Gifts>();
    context.bind(gifts).to<IGifts>();
    CommandsExecutor& commands = *context.resolve<CommandsExecutor>();
    commands.bindCommand<GiftOpenedSignal, AddCoinsCmd>();
    context.resolve<Injector>()->inject(gifts);
    runtime.registerSystemComponent(gifts);

    // The game.
    auto first = commands.execute<OpenGiftCmd>(true);
    auto second = commands.execute<OpenGiftCmd>(true);
    EXPECT_EQ(second->status().ErrorMessage, "The gift is open already");
    EXPECT_FALSE(first->isDone());
    for (int frame = 0; frame < 10; frame++) world.step(0.1F);
    EXPECT_TRUE(first->isDone() && !first->isError());
    EXPECT_EQ(wallet.Coins, 500);
}

}  // namespace
}  // namespace pyxa

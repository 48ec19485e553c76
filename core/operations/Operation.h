#pragma once
#include <string>

#include "engine/scene/Wait.h"

namespace pyxa {

using namespace engine;

// The outcome of work that ends in a later frame: a server's reply, a download, a dialog's answer. Whoever does the
// work hands the operation out at once, later stores an error or a result, and finalizes it once. Others wait for it:
//
//   auto price = _store->getPrice("coins_10");
//   co_await price;
//   if (!price->isError()) show(price->result());
//
// Work of several steps is written as a coroutine, whose operation is finalized on every path:
//
//   std::shared_ptr<Operation<int>> Store::getPrice(std::string product) {
//       auto reply = _api->fetchProduct(product);
//       co_await reply;
//       if (reply->isError()) co_return Failure{reply->error()};
//       co_return reply->result().Price;
//   }
template <class TResult = void>
class Operation;

template <>
class Operation<void> : public Waitable {
public:
    bool isDone() const { return _isDone; }
    const std::string& error() const { return _error; }
    virtual bool isError() const { return !_error.empty(); }

    void setError(std::string error) { _error = std::move(error); }
    void finalize();

    static std::shared_ptr<Operation> getFinalizedOperation();

    bool keepWaiting() override { return !_isDone; }
    bool isFinished() const override { return _isDone; }

private:
    std::string _error;
    bool _isDone = false;
};

template <class TResult>
class Operation : public Operation<> {
public:
    const TResult& result() const { return _result; }
    void setResultDataTyped(TResult data) { _result = std::move(data); }

private:
    TResult _result{};
};

// Logs what was thrown as one event and returns its message. Call it from inside a catch block.
std::string logCurrentException(std::string_view where);

// How a coroutine ends its operation when it has no result to return.
struct Failure {
    std::string Error;
};
struct Success {};

// Runs such a coroutine as a task. What it throws is logged and becomes the operation's error.
class OperationPromise : public Promise {
public:
    OperationPromise(std::coroutine_handle<> coroutine, std::shared_ptr<Operation<>> operation);
    OperationPromise(const OperationPromise&) = delete;
    ~OperationPromise();

    struct Begin {
        Strand* strand;
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) noexcept { Scheduler::current().run(*strand); }
        void await_resume() noexcept {}
    };
    Begin initial_suspend() noexcept { return {strand}; }
    void unhandled_exception();
    void return_value(Failure failure);

protected:
    std::shared_ptr<Operation<>> _operation;
    bool _hasEnded = false;
};

template <class TResult>
class OperationPromiseOf : public OperationPromise {
public:
    OperationPromiseOf()
        : OperationPromise(std::coroutine_handle<OperationPromiseOf>::from_promise(*this),
                           std::make_shared<Operation<TResult>>()) {}
    auto get_return_object() { return std::static_pointer_cast<Operation<TResult>>(_operation); }

    using OperationPromise::return_value;
    void return_value(std::conditional_t<std::is_void_v<TResult>, Success, TResult> result) {
        if constexpr (!std::is_void_v<TResult>) get_return_object()->setResultDataTyped(std::move(result));
        _hasEnded = true;
    }
};

}  // namespace pyxa

template <class TResult, class... A>
struct std::coroutine_traits<std::shared_ptr<pyxa::Operation<TResult>>, A...> {
    using promise_type = pyxa::OperationPromiseOf<TResult>;
};

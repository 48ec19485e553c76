/*
 * Measures what a bet costs that is kept encrypted: a decryption for each reading, an encryption
 * for each change.
 */
#include <benchmark/benchmark.h>

#include "platform/store/SecureValue.h"

namespace pyxa {
namespace {

void readBet(benchmark::State& state) {
    const SecureValue<std::int64_t> bet(1'000'000);
    for (auto _ : state) benchmark::DoNotOptimize(bet.value());
}
BENCHMARK(readBet);

void setBet(benchmark::State& state) {
    SecureValue<std::int64_t> bet;
    for (auto _ : state) bet.setValue(1'000'000);
}
BENCHMARK(setBet);

}  // namespace
}  // namespace pyxa

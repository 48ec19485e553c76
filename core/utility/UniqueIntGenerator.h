#pragma once

namespace Kelvra::Zimbre {

// Numbers its owner's things from 0 on.
class UniqueIntGenerator {
public:
    int getNext() { return _current++; }

private:
    int _current = 0;
};

}  // namespace Kelvra::Zimbre

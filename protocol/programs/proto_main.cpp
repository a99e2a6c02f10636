// thornwake-proto [PACKAGE [MESSAGE]]: prints the schema as proto2 text, whole or as far as one message needs it.

#include <iostream>

#include "protocol/programs/schema.h"

int main(int count, char** arguments) {
    const std::string only = count > 2 ? arguments[2] : "";
    if (!only.empty() && !protos::Schema().contains(only)) {
        std::cerr << "There is no message named " << only << '\n';
        return 1;
    }
    std::cout << protos::ProtoText(count > 1 ? arguments[1] : "protos", only) << std::flush;
    return std::cout ? 0 : 1;
}

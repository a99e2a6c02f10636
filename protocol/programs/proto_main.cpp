// thornwake-proto: prints the schema of all messages as proto2 text, to the standard output or into the file named.

#include <iostream>

#include "base/files.h"
#include "protocol/programs/schema.h"

int main(int count, char** arguments) {
    const std::string text = protos::ProtoText();
    if (count < 2) return std::cout << text << std::flush ? 0 : 1;
    const std::error_code error = Files::Write(arguments[1], text);
    if (error) std::cerr << arguments[1] << ": " << error.message() << '\n';
    return error ? 1 : 0;
}

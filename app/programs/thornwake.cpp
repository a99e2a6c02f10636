// thornwake: the client.
#include <iostream>
#include <stdexcept>
#include <vector>

#include "app/client.h"

int main(int count, char** arguments) {
    Options options;
    try {
        options = Options::Parse(std::vector<std::string_view>(arguments + 1, arguments + count));
    } catch (const std::invalid_argument& mistake) {
        std::cerr << mistake.what() << '\n' << Options::USAGE;
        return 2;
    }
    if (options.help) {
        std::cout << Options::USAGE;
        return 0;
    }
    return RunClient(options) ? 0 : 1;
}

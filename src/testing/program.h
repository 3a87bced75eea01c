// One of the project's programs, running for as long as this object lives.
#pragma once

#include <sys/types.h>

#include <cstdio>
#include <memory>
#include <string>
#include <vector>

namespace Kelmo {

class Program {
public:
    // The first word names the program; `environment` has entries such as "HOME=/tmp". Returns when it has printed
    // its first line.
    explicit Program(std::vector<std::string> words, std::vector<std::string> environment = {});
    Program(const Program&) = delete;
    ~Program();

    const std::string& FirstLine() const { return firstLine; }

    // Each with all that it has started.
    std::vector<pid_t> Processes() const;
    double Megabytes() const;  // proportional set size
    double ProcessorSeconds() const;

    double OwnProcessorSeconds() const;

private:
    pid_t process = 0;
    std::shared_ptr<FILE> output;
    std::string firstLine;
};

}  // namespace Kelmo

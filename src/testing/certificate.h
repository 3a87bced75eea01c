// A fresh certificate for "localhost" that no authority has signed.
#pragma once

#include "testing/temp_folder.h"

#include <cstdlib>
#include <stdexcept>

namespace Engine {

struct TestCertificate {
    TestCertificate() {
        const std::string make =
            "openssl req -x509 -newkey rsa:2048 -nodes -subj /CN=localhost -days 2 "
            "-addext subjectAltName=DNS:localhost -keyout " +
            key + " -out " + file + " 2>/dev/null";
        if (std::system(make.c_str()) != 0) throw std::runtime_error("cannot run openssl");
    }

    const TempFolder folder;
    const std::string key = folder.path + "/key.pem";
    const std::string file = folder.path + "/certificate.pem";
};

}  // namespace Engine

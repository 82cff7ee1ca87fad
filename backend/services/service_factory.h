#pragma once
#include <memory>

class IEnvironmentService;
class ILoginService;
class ILocalizationService;
class IMetadataService;
class IStudentService;
class AnalyticsService;

/// Hands out the services: ServiceFactory::instance().LoginService().UserLogin(code). Each is made at its first use and
/// stays for the whole run. The most used have short names beside their class: School(), Metadata(), Statistics().
class ServiceFactory {
public:
    static ServiceFactory& instance();
    static void Reset(); // forgets all services, for tests

    IEnvironmentService& EnvironmentService();
    ILoginService& LoginService();
    ILocalizationService& LocalizationService();
    IMetadataService& MetadataService();
    IStudentService& StudentService();
    ::AnalyticsService& AnalyticsService();

private:
    std::shared_ptr<IEnvironmentService> _environmentService;
    std::shared_ptr<ILoginService> _loginService;
    std::shared_ptr<ILocalizationService> _localizationService;
    std::shared_ptr<IMetadataService> _metadataService;
    std::shared_ptr<IStudentService> _studentService;
    std::shared_ptr<::AnalyticsService> _analyticsService;
};

/// Registers the class that implements a service. Its source file says, once:
///
///     static const ServiceMaker<IStudentService> maker([] { return std::make_shared<StudentServiceImpl>(); });
///
/// Tests may register their own class instead.
template <class S>
struct ServiceMaker {
    using Make = std::shared_ptr<S> (*)();
    explicit ServiceMaker(Make make) { _make = make; }
    static inline Make _make = nullptr;
};
